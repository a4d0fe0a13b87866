import type { ComponentProps } from 'react';
import { View } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import { stackGaps } from './stack-style';
import { tv } from './tv';

const rowStyle = tv({
  base: 'flex-row',
  variants: { space: stackGaps, reversed: { true: 'flex-row-reverse' } },
});

export type HStackProps = ComponentProps<typeof View> & VariantProps<typeof rowStyle>;

export const HStack = ({ className, space, reversed, ...props }: HStackProps) => (
  <View {...props} className={rowStyle({ space, reversed, class: className })} />
);
