import { Button, type ButtonProps } from '../kit/button';
import { useHapticPress } from './use-haptic-press';

export const HapticButton = ({ onPress, ...props }: ButtonProps) => (
  <Button {...props} onPress={useHapticPress(onPress)} />
);
