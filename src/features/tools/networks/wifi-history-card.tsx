import type { WifiHistoryEntry } from '@/features/devices/data/wifi/wifi-history';
import { WifiNetworkName } from '@/features/devices/shared/wifi/wifi-network-name';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';

interface WifiHistoryCardProps {
  entry: WifiHistoryEntry;
  selectable: boolean;
  selected: boolean;
  onPress: (entry: WifiHistoryEntry) => void;
  onLongPress: (entry: WifiHistoryEntry) => void;
}

/** A saved network. Its password is shown nowhere. */
export const WifiHistoryCard = ({
  entry,
  selectable,
  selected,
  onPress,
  onLongPress,
}: WifiHistoryCardProps) => (
  <HapticPressable
    accessibilityRole={selectable ? 'checkbox' : 'none'}
    aria-checked={selectable ? selected : undefined}
    className={cn(
      'h-20 flex-row items-center gap-3 rounded-2xl border px-[15px]',
      selected
        ? 'border-primary-600 bg-primary-100'
        : 'border-outline-100 bg-background-500 active:bg-base-hover',
    )}
    onPress={() => onPress(entry)}
    onLongPress={() => onLongPress(entry)}
  >
    {selectable && (
      <MyIcon name={selected ? 'checkbox-f' : 'square'} action={selected ? 'success' : 'disabled'} />
    )}
    <Box className="size-12 items-center justify-center rounded-xl bg-base-bg">
      <MyIcon name="wifi" size={24} action="primary" />
    </Box>
    <WifiNetworkName {...entry} />
  </HapticPressable>
);
