import { useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '../feedback/haptic-pressable';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';
import { Modal } from '../modal/modal';

export interface SelectOption {
  label: string;
  value: unknown;
}

interface SelectSheetProps {
  visible: boolean;
  title?: string;
  options: readonly SelectOption[];
  value: unknown;
  onClose: () => void;
  onConfirm: (value: unknown) => void;
}

/** Calls `onConfirm` only when the user has picked an option and confirmed it. */
export function SelectSheet({ visible, title, options, value, onClose, onConfirm }: SelectSheetProps) {
  // The option, not its value, because null, false, 0 and "" are valid values.
  const [pending, setPending] = useState<SelectOption>();
  const marked = pending ? pending.value : value;

  const close = () => {
    setPending(undefined);
    onClose();
  };
  const confirm = () => {
    if (pending) onConfirm(pending.value);
    close();
  };
  return (
    <Modal
      visible={visible}
      setVisible={close}
      size="sm"
      placement="bottom"
      motionPreset="sheet"
      title={title}
      contentClassName="rounded-t-xl px-0"
      headerClassName="border-b border-outline-100 px-4 py-3"
      header={<SheetHeader title={title} onCancel={close} onConfirm={confirm} />}
      body={
        <Box role="radiogroup" aria-label={title} className="w-full gap-3 py-6">
          {options.map((option) => (
            <OptionRow
              key={String(option.value)}
              option={option}
              isChecked={option.value === marked}
              onPress={() => setPending(option)}
            />
          ))}
        </Box>
      }
      footer={null}
    />
  );
}

interface SheetHeaderProps {
  title?: string;
  onCancel: () => void;
  onConfirm: () => void;
}

function SheetHeader({ title, onCancel, onConfirm }: SheetHeaderProps) {
  const { t } = useTranslation();
  return (
    <Box className="w-full flex-row items-center justify-between gap-3">
      <HapticPressable testID="form-select-cancel" hitSlop={12} onPress={onCancel}>
        <Text className="text-typography-secondary">{t('common.buttons.cancel')}</Text>
      </HapticPressable>
      <Text role="heading" size="lg" numberOfLines={2} className="shrink text-center font-semibold">
        {title}
      </Text>
      <HapticPressable testID="form-select-confirm" hitSlop={12} onPress={onConfirm}>
        <Text className="text-primary-600">{t('common.buttons.confirm')}</Text>
      </HapticPressable>
    </Box>
  );
}

interface OptionRowProps {
  option: SelectOption;
  isChecked: boolean;
  onPress: () => void;
}

const OptionRow = ({ option, isChecked, onPress }: OptionRowProps) => (
  <HapticPressable
    testID={`form-select-option-${option.value}`}
    accessibilityRole="radio"
    aria-checked={isChecked}
    className={cn('w-full rounded-xl py-4', isChecked ? 'bg-gray-100' : 'hover:bg-gray-100')}
    onPress={onPress}
  >
    <Text
      className={cn(
        'text-center text-base',
        isChecked ? 'font-medium text-primary-500' : 'text-typography-400',
      )}
    >
      {option.label}
    </Text>
  </HapticPressable>
);
