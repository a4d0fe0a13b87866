import type { StyleProp, ViewStyle } from 'react-native';
import { HapticPressable } from '../feedback/haptic-pressable';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

interface FilterChipProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

export const FilterChip = ({ label, selected, onPress, testID, style }: FilterChipProps) => (
  <HapticPressable
    testID={testID}
    // For buttons, phones announce `aria-selected` and browsers `aria-pressed`.
    aria-selected={selected}
    aria-pressed={selected}
    style={style}
    className={cn(
      'min-h-12 items-center justify-center rounded-xl px-4 py-2',
      selected
        ? 'bg-primary-600 hover:bg-primary-700'
        : 'bg-base-bg hover:bg-base-hover active:bg-base-hover',
    )}
    onPress={onPress}
  >
    <Text className={cn('text-center text-base', selected && 'font-medium text-typography-white')}>
      {label}
    </Text>
  </HapticPressable>
);
