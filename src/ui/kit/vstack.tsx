import type { ComponentProps } from 'react';
import { View } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import { stackGaps } from './stack-style';
import { tv } from './tv';

const columnStyle = tv({
  base: 'flex-col',
  variants: { space: stackGaps, reversed: { true: 'flex-col-reverse' } },
});

export type VStackProps = ComponentProps<typeof View> & VariantProps<typeof columnStyle>;

export const VStack = ({ className, space, reversed, ...props }: VStackProps) => (
  <View {...props} className={columnStyle({ space, reversed, class: className })} />
);
