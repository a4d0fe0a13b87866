import type { ComponentProps } from 'react';
import { Pressable } from 'react-native';
import { ariaStateOf } from './aria-state';
import { useHapticPress } from './use-haptic-press';

export type HapticPressableProps = ComponentProps<typeof Pressable>;

export const HapticPressable = ({ onPress, accessibilityState, ...props }: HapticPressableProps) => (
  <Pressable
    accessibilityRole="button"
    {...ariaStateOf(accessibilityState)}
    {...props}
    onPress={useHapticPress(onPress)}
  />
);
