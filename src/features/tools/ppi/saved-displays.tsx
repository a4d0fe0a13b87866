import type { PpiSavedItem } from '@/core/stores/ppi-store';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';

interface SavedDisplaysProps {
  items: readonly PpiSavedItem[];
  onPress: (item: PpiSavedItem) => void;
  onRemove: (item: PpiSavedItem) => void;
}

export const Density = ({ ppi }: { ppi: number }) => (
  <Text className="text-typography-secondary tabular-nums">{`${ppi} PPI`}</Text>
);

export function SavedDisplays({ items, onPress, onRemove }: SavedDisplaysProps) {
  const { t } = useTranslation();
  return (
    <List title={t('common.format.noted', { text: t('app.ppiCalculator.myRecords'), note: items.length })}>
      {items.length === 0 && (
        <Box className="items-center gap-2 py-6 pr-[15px]">
          <FeatherIcon name="inbox" size="2xl" action="disabled" />
          <Text className="text-typography-secondary">{t('app.ppiCalculator.noRecords')}</Text>
        </Box>
      )}
      {items.map((item, index) => (
        // The button is outside the row, because screen readers treat a row as one element.
        <Box
          key={item.id}
          className={cn('flex-row items-center', index < items.length - 1 && 'border-b border-border-base')}
        >
          <ListItem
            className="flex-1 pr-0"
            label={item.name}
            description={item.desc}
            onPress={() => onPress(item)}
          >
            <Density ppi={item.ppi} />
          </ListItem>
          <HapticPressable
            aria-label={`${t('common.buttons.delete')} ${item.name}`}
            className="size-12 items-center justify-center"
            onPress={() => onRemove(item)}
          >
            <FeatherIcon name="trash-2" size="md" action="auxiliary" />
          </HapticPressable>
        </Box>
      ))}
    </List>
  );
}
