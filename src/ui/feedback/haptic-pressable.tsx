import type { ComponentProps } from 'react';
import { Pressable } from 'react-native';
import { useHapticPress } from './use-haptic-press';

export type HapticPressableProps = ComponentProps<typeof Pressable>;

export const HapticPressable = ({ onPress, ...props }: HapticPressableProps) => (
  <Pressable accessibilityRole="button" {...props} onPress={useHapticPress(onPress)} />
);
