import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native';
import { ariaStateOf } from './aria-state';
import { useHapticPress } from './use-haptic-press';

export type HapticTouchableOpacityProps = ComponentProps<typeof TouchableOpacity>;

export const HapticTouchableOpacity = ({
  onPress,
  onLongPress,
  accessibilityState,
  ...props
}: HapticTouchableOpacityProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    activeOpacity={0.7}
    {...ariaStateOf(accessibilityState)}
    {...props}
    onPress={useHapticPress(onPress)}
    onLongPress={useHapticPress(onLongPress)}
  />
);
