import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { tv } from './tv';

/** Empty. Exists so that every component of the kit has a style table. */
export const boxStyle = tv({ base: '' });

export type BoxProps = ComponentProps<typeof View>;

export const Box = ({ className, ...props }: BoxProps) => (
  <View {...props} className={boxStyle({ class: className })} />
);
