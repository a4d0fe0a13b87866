import type { WifiHistoryEntry } from '@/features/devices/data/wifi/wifi-history';
import { WifiNetworkName } from '@/features/devices/shared/wifi/wifi-network-name';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { SelectableCard } from '@/ui/selection/selectable-card';

interface WifiHistoryCardProps {
  entry: WifiHistoryEntry;
  selectable: boolean;
  selected: boolean;
  onPress: (entry: WifiHistoryEntry) => void;
  onLongPress: (entry: WifiHistoryEntry) => void;
}

/** The password must not be shown. */
export const WifiHistoryCard = ({
  entry,
  selectable,
  selected,
  onPress,
  onLongPress,
}: WifiHistoryCardProps) => (
  <SelectableCard
    selectable={selectable}
    selected={selected}
    accessibilityRole={selectable ? 'checkbox' : 'none'}
    className="h-20"
    onPress={() => onPress(entry)}
    onLongPress={() => onLongPress(entry)}
  >
    <Box className="size-12 items-center justify-center rounded-xl bg-base-bg">
      <MyIcon name="wifi" size={24} action="primary" />
    </Box>
    <WifiNetworkName {...entry} />
  </SelectableCard>
);
