import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native';
import { useHapticPress } from './use-haptic-press';

export type HapticTouchableOpacityProps = ComponentProps<typeof TouchableOpacity>;

export const HapticTouchableOpacity = ({ onPress, onLongPress, ...props }: HapticTouchableOpacityProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    activeOpacity={0.7}
    {...props}
    onPress={useHapticPress(onPress)}
    onLongPress={useHapticPress(onLongPress)}
  />
);
