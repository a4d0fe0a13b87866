import { type ComponentProps, type ComponentType, memo } from 'react';
import { Text as NativeText } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import { textFlags } from './text-style';
import { tv } from './tv';

const headingStyle = tv({
  base: 'font-body text-typography-primary',
  variants: {
    size: {
      h1: 'text-h1 font-bold',
      h2: 'text-h2 font-bold',
      h3: 'text-h3 font-bold',
      h4: 'text-h4 font-semibold',
      h5: 'text-h5 font-semibold',
      h6: 'text-h6 font-semibold',
      h7: 'text-h7 font-semibold',
    },
    ...textFlags,
    sub: { true: 'text-xs' },
    highlight: { true: 'bg-yellow-500' },
  },
});

const levels: Record<string, number> = { h1: 1, h2: 2, h3: 3, h4: 4, h5: 5, h6: 6, h7: 6 };

type HeadingProps = ComponentProps<typeof NativeText> &
  VariantProps<typeof headingStyle> & {
    /** Replaces the default text component. */
    as?: ComponentType<ComponentProps<typeof NativeText>>;
  };

export const Heading = memo(function Heading({
  className,
  size = 'h5',
  bold,
  italic,
  underline,
  strikeThrough,
  isTruncated,
  sub,
  highlight,
  as: Element = NativeText,
  ...props
}: HeadingProps) {
  const look = { size, bold, italic, underline, strikeThrough, isTruncated, sub, highlight };
  // `my-0` comes last, so that only important margins of the caller apply. Spacing belongs to the container.
  const classes = headingStyle({ ...look, class: [className, 'my-0'] });
  return <Element role="heading" aria-level={levels[size] ?? 4} {...props} className={classes} />;
});
