import { useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { DatePicker } from '@/platform/date-picker';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { useThemeMode } from '@/ui/kit/theme';
import { formatEventLocalDate } from '../data/event-filters';

interface EventDateRangeInputProps {
  startDate?: Date | null;
  endDate?: Date | null;
  onStartDateChange: (date: Date) => void;
  onEndDateChange: (date: Date) => void;
}

export function EventDateRangeInput(props: EventDateRangeInputProps) {
  const { startDate, endDate, onStartDateChange, onEndDateChange } = props;
  const { t, i18n } = useTranslation();
  const theme = useThemeMode();
  const [openSide, setOpenSide] = useState<'start' | 'end'>();
  const close = () => setOpenSide(undefined);

  const pickers = {
    start: {
      title: t('event.filter.selectStartDate'),
      date: startDate ?? endDate ?? new Date(),
      maximumDate: endDate,
      onPick: onStartDateChange,
    },
    end: {
      title: t('event.filter.selectEndDate'),
      date: endDate ?? startDate ?? new Date(),
      minimumDate: startDate,
      onPick: onEndDateChange,
    },
  };
  const picker = openSide && pickers[openSide];
  return (
    <Box className="flex-row flex-wrap gap-3">
      <DateField label={t('event.filter.startDate')} date={startDate} onPress={() => setOpenSide('start')} />
      <DateField label={t('event.filter.endDate')} date={endDate} onPress={() => setOpenSide('end')} />
      {picker && (
        <DatePicker
          {...picker}
          theme={theme}
          locale={i18n.language}
          confirmText={t('common.buttons.confirm')}
          cancelText={t('common.buttons.cancel')}
          onConfirm={(date) => {
            close();
            picker.onPick(date);
          }}
          onCancel={close}
        />
      )}
    </Box>
  );
}

interface DateFieldProps {
  label: string;
  date?: Date | null;
  onPress: () => void;
}

function DateField({ label, date, onPress }: DateFieldProps) {
  const text = formatEventLocalDate(date);
  return (
    <HapticPressable
      aria-label={[label, text].filter(Boolean).join(', ')}
      className="h-14 grow basis-[140px] flex-row items-center justify-between gap-2 rounded-xl bg-base-bg px-4 hover:bg-base-hover active:bg-base-hover"
      onPress={onPress}
    >
      <Text numberOfLines={1} className={text ? 'shrink tabular-nums' : 'shrink text-typography-500'}>
        {text || label}
      </Text>
      <FeatherIcon name="calendar" size="md" action="secondary" />
    </HapticPressable>
  );
}
