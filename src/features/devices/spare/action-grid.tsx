import { useWindowDimensions } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { type ControlActionKey, deviceControlActions } from './device-control-actions';

/** Subtracted from half of the window's width: two tiles then fit into a row, but not three. */
const TILE_MARGIN = 55;

export function ActionGrid({ onSelect }: { onSelect: (action: ControlActionKey) => void }) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  return (
    <Box className="flex-row flex-wrap gap-[13px] py-[13px]">
      {deviceControlActions.map(({ key, icon, label }) => (
        <HapticPressable
          key={key}
          onPress={() => onSelect(key)}
          className="min-h-[120px] flex-1 items-center justify-center gap-3 rounded-xl bg-base-bg active:bg-base-hover"
          style={{ minWidth: width / 2 - TILE_MARGIN }}
        >
          <MyIcon name={icon} size="xl" action="secondary" />
          <Text>{t(label)}</Text>
        </HapticPressable>
      ))}
    </Box>
  );
}
