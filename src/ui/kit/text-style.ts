/** Classes for the `size` prop of all text components. */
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

/** Wraps a text into lines of similar length. Chinese wraps between clauses, unless a clause is too long for a line. */
export const balancedLines = 'web:text-balance web:break-keep web:wrap-anywhere';

/** Variants that all text components have in common. */
export const textFlags = {
  bold: { true: 'font-bold' },
  italic: { true: 'italic' },
  underline: { true: 'underline' },
  strikeThrough: { true: 'line-through' },
  isTruncated: { true: '' },
} as const;
