import { createTV, twMerge } from 'tailwind-variants';

/** Classes with a size, a spacing or a shadow that only this theme has (theme.css). */
const ownNames =
  /\b(text|shadow|gap(?:-[xy])?|[pm][trblxyse]?)-(h[1-7]|hard-[25]|toast|xs|s|m|l|[2-4]?xl)(?![\w-])/g;

/**
 * Where two classes set the same style, the later one stays.
 *
 * The library knows Tailwind's names alone: it takes "text-h3" for a colour, which a real one would replace.
 * Teaching it the theme's names costs a tenth of the time to the first screen, for it works out all its tables
 * anew. So it gets to see them as values, "text-[length:h3]", whose kind is plain.
 */
const mergeClasses = (classes: string) =>
  twMerge(
    classes.replace(
      ownNames,
      (_, style: string, name: string) => `${style}-[${style === 'shadow' ? 'shadow' : 'length'}:${name}]`,
    ),
  ).replace(/\[(?:length|shadow):([\w-]+)\]/g, '$1');

/** Variant tables whose later classes replace earlier ones that set the same style. */
export const tv = createTV({ twMerge: mergeClasses });

/** Joins class lists; where two classes set the same style, the later one stays. */
export const cn = (...classes: (string | false | null | undefined)[]) =>
  mergeClasses(classes.filter(Boolean).join(' '));
