import { ScrollView } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import type { CropPresetId, CropRatioOption } from './crop-ratios';

interface AspectRatioSelectorProps {
  options: readonly CropRatioOption[];
  selected: CropPresetId;
  onSelect: (id: CropPresetId, option: CropRatioOption) => void;
  labelOverrides?: Partial<Record<CropPresetId, string>>;
}

export function AspectRatioSelector({
  options,
  selected,
  onSelect,
  labelOverrides = {},
}: AspectRatioSelectorProps) {
  const { t } = useTranslation();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="radiogroup"
      className="grow-0"
      contentContainerClassName="grow justify-center gap-1.5 px-4"
    >
      {options.map((option) => {
        const isSelected = option.id === selected;
        return (
          <HapticPressable
            key={option.id}
            accessibilityRole="radio"
            aria-checked={isSelected}
            hitSlop={{ top: 4, bottom: 4 }}
            className={cn(
              'h-10 items-center justify-center rounded-full px-3',
              isSelected ? 'bg-typography-white' : 'bg-typography-white/15 active:opacity-70',
            )}
            onPress={() => onSelect(option.id, option)}
          >
            <Text
              size="sm"
              className={cn('font-medium', isSelected ? 'text-constant-normal' : 'text-typography-white')}
            >
              {labelOverrides[option.id] ?? t(option.labelKey)}
            </Text>
          </HapticPressable>
        );
      })}
    </ScrollView>
  );
}
