/** The theme's text sizes by name, for the `size` of every component that draws words. */
export const textSizes = {
  '2xs': 'text-2xs',
  xs: 'text-xs',
  sm: 'text-sm',
  md: 'text-md',
  lg: 'text-lg',
  xl: 'text-xl',
  '2xl': 'text-2xl',
  '3xl': 'text-3xl',
  '4xl': 'text-4xl',
  '5xl': 'text-5xl',
  '6xl': 'text-6xl',
} as const;

/** Lines of like length. In Chinese they end between clauses, unless one of these is too long for a line. */
export const balancedLines = 'web:text-balance web:break-keep web:wrap-anywhere';

/** What `bold`, `underline` and their like do, the same in every component that draws words. */
export const textFlags = {
  bold: { true: 'font-bold' },
  italic: { true: 'italic' },
  underline: { true: 'underline' },
  strikeThrough: { true: 'line-through' },
  isTruncated: { true: '' },
} as const;
