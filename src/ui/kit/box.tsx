import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { tv } from './tv';

/** No look of its own; it stands here so that every primitive has a table. */
export const boxStyle = tv({ base: '' });

export type BoxProps = ComponentProps<typeof View>;

export const Box = ({ className, ...props }: BoxProps) => (
  <View {...props} className={boxStyle({ class: className })} />
);
