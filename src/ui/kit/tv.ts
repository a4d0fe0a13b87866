import { createTV, twMerge } from 'tailwind-variants';

/** Classes with a size, a spacing or a shadow that only this theme defines (theme.css). */
const themeClasses =
  /\b(text|shadow|gap(?:-[xy])?|[pm][trblxyse]?)-(h[1-7]|hard-[25]|toast|xs|s|m|l|[2-4]?xl)(?![\w-])/g;

/**
 * Of two classes that set the same style, keeps the later one.
 *
 * tailwind-merge doesn't know the names that only this theme defines: it takes "text-h3" for a color, which a later
 * color class would remove. Configuring the names would delay the first screen by a tenth, because the library would
 * rebuild all its tables. Instead, they are passed in as arbitrary values such as "text-[length:h3]".
 */
const mergeClasses = (classes: string) =>
  twMerge(
    classes.replace(
      themeClasses,
      (_, style: string, name: string) => `${style}-[${style === 'shadow' ? 'shadow' : 'length'}:${name}]`,
    ),
  ).replace(/\[(?:length|shadow):([\w-]+)\]/g, '$1');

/** Creates a style function with variants. Of two classes that set the same style, it keeps the later one. */
export const tv = createTV({ twMerge: mergeClasses });

/** Joins class names. Of two classes that set the same style, it keeps the later one. */
export const cn = (...classes: (string | false | null | undefined)[]) =>
  mergeClasses(classes.filter(Boolean).join(' '));
