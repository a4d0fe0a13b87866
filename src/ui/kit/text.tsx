import type { ComponentProps } from 'react';
import { Text as NativeText } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import { balancedLines, textFlags, textSizes } from './text-style';
import { tv } from './tv';

export const textStyle = tv({
  base: 'font-body text-typography-primary',
  variants: {
    size: textSizes,
    ...textFlags,
    sub: { true: 'text-xs' },
    highlight: { true: 'bg-yellow-500' },
    disabled: { true: 'text-typography-disabled' },
  },
  defaultVariants: { size: 'lg' },
});

export type TextProps = ComponentProps<typeof NativeText> & VariantProps<typeof textStyle>;

export function Text({
  className,
  size,
  bold,
  italic,
  underline,
  strikeThrough,
  isTruncated,
  sub,
  highlight,
  disabled,
  ...props
}: TextProps) {
  const look = { size, bold, italic, underline, strikeThrough, isTruncated, sub, highlight, disabled };
  // A single word on the last line stands out in centered text. Callers can add `text-balance` to other texts.
  const isBalanced = /\btext-(center|balance)\b/.test(className ?? '');
  return (
    <NativeText
      textBreakStrategy={isBalanced ? 'balanced' : undefined}
      {...props}
      disabled={disabled}
      className={textStyle({ ...look, class: [isBalanced && balancedLines, className] })}
    />
  );
}
