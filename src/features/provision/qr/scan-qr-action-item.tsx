import type { ReactElement } from 'react';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Text } from '@/ui/kit/text';

interface ScanQrActionItemProps {
  icon: ReactElement;
  label: string;
  /** Only for toggle buttons. */
  isOn?: boolean;
  onPress: () => void;
}

export const ScanQrActionItem = ({ icon, label, isOn, onPress }: ScanQrActionItemProps) => (
  <HapticPressable
    aria-pressed={isOn}
    className="h-[72px] flex-1 items-center justify-center gap-1 rounded-2xl bg-background-dark/80 active:opacity-70"
    onPress={onPress}
  >
    {icon}
    <Text size="sm" className="font-medium text-typography-white">
      {label}
    </Text>
  </HapticPressable>
);
