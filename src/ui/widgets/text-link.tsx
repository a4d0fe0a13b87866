import { HapticPressable } from '../feedback/haptic-pressable';
import { Text, type TextProps } from '../kit/text';

interface TextLinkProps extends Pick<TextProps, 'size'> {
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

export const TextLink = ({ label, size = 'md', disabled = false, onPress }: TextLinkProps) => (
  <HapticPressable
    accessibilityRole="link"
    hitSlop={12}
    disabled={disabled}
    onPress={onPress}
    className={disabled ? 'opacity-60' : 'active:opacity-70'}
  >
    <Text size={size} className="font-medium text-primary-600">
      {label}
    </Text>
  </HapticPressable>
);
