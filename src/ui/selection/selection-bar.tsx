import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '../kit/box';
import type { ButtonAction } from '../kit/button-style';
import { BatchActionBar } from './batch-action-bar';
import type { useBatchSelection } from './use-batch-selection';

/** Height that the bar covers at the end of a list. */
export const SELECTION_BAR_HEIGHT = 132;

interface SelectionBarProps {
  selection: Pick<
    ReturnType<typeof useBatchSelection>,
    'selectedCount' | 'allItemsSelected' | 'toggleAllItems' | 'exitSelection'
  >;
  /** Label of the action for the selected rows. */
  label: string;
  action: ButtonAction;
  isBusy?: boolean;
  onPress: () => void;
}

export function SelectionBar({ selection, label, action, isBusy, onPress }: SelectionBarProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const { selectedCount, allItemsSelected } = selection;
  return (
    <Box
      className="absolute inset-x-0 bottom-0 border-t border-outline-100 bg-background-0 px-4 pt-1"
      style={{ paddingBottom: Math.max(bottom, 20) }}
    >
      <BatchActionBar
        className="gap-2"
        selectAllChecked={allItemsSelected}
        selectAllIndeterminate={selectedCount > 0 && !allItemsSelected}
        selectAllLabel={t('device.batch.selectAll')}
        onSelectAllPress={selection.toggleAllItems}
        exitLabel={t('device.batch.exitSelection')}
        onExitPress={selection.exitSelection}
        primaryAction={action}
        primaryLabel={label}
        primaryDisabled={selectedCount === 0}
        primaryLoading={isBusy}
        onPrimaryPress={onPress}
      />
    </Box>
  );
}
