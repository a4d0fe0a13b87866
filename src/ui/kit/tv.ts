import { createTV, createTwMerge } from 'tailwind-variants/config';

const headings = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'h7'];
const textSizes = [
  '2xs',
  'xs',
  'sm',
  'base',
  'md',
  'lg',
  'xl',
  '2xl',
  '3xl',
  '4xl',
  '5xl',
  '6xl',
  ...headings,
];

const spacings = ['xs', 's', 'm', 'l', 'xl', '2xl', '3xl', '4xl'];

// Without the theme's own names, "text-h3" would count as a colour and be dropped beside a real one, and
// "px-xl" would stay beside a caller's "px-2" and win.
const mergeClasses = createTwMerge({
  extend: {
    theme: { spacing: spacings, text: textSizes, shadow: ['hard-2', 'hard-5', 'toast'] },
  },
});

/** Variant tables whose later classes replace earlier ones that set the same style. */
export const tv = createTV({ twMerge: mergeClasses });

/** Joins class lists; where two classes set the same style, the later one stays. */
export const cn = (...classes: (string | false | null | undefined)[]) =>
  mergeClasses(classes.filter(Boolean).join(' '));
