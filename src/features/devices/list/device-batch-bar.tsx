import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { BatchActionBar } from '@/ui/widgets/batch-action-bar';

interface DeviceBatchBarProps {
  selectedCount: number;
  allSelected: boolean;
  onSelectAll: () => void;
  onExit: () => void;
  onDelete: () => void;
}

/** What can be done with the selected devices, above the foot of the list. */
export function DeviceBatchBar({
  selectedCount,
  allSelected,
  onSelectAll,
  onExit,
  onDelete,
}: DeviceBatchBarProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  return (
    <Box
      className="absolute inset-x-0 bottom-0 border-t border-outline-100 bg-background-0 px-4 pt-1"
      style={{ paddingBottom: Math.max(bottom, 20) }}
    >
      <BatchActionBar
        className="gap-2"
        selectAllChecked={allSelected}
        selectAllIndeterminate={selectedCount > 0 && !allSelected}
        selectAllLabel={t('device.batch.selectAll')}
        onSelectAllPress={onSelectAll}
        exitLabel={t('device.batch.exitSelection')}
        onExitPress={onExit}
        primaryAction="negative"
        primaryLabel={t('device.batch.delete', { count: selectedCount })}
        primaryDisabled={selectedCount === 0}
        onPrimaryPress={onDelete}
      />
    </Box>
  );
}
