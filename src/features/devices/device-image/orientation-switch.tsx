import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { IoniconsIcon } from '@/ui/icons/ionicons-icon';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';
import type { CropOrientation } from './crop-ratios';

interface OrientationSwitchProps {
  orientation: CropOrientation;
  onSelect: (orientation: CropOrientation) => void;
}

const orientations = ['portrait', 'landscape'] as const;

export function OrientationSwitch({ orientation, onSelect }: OrientationSwitchProps) {
  const { t } = useTranslation();
  return (
    <Box role="radiogroup" className="flex-row self-center rounded-xl bg-typography-white/15 p-1">
      {orientations.map((option) => {
        const isSelected = option === orientation;
        return (
          <HapticPressable
            key={option}
            accessibilityRole="radio"
            accessibilityLabel={t(`device.image.crop.${option}`)}
            aria-checked={isSelected}
            hitSlop={{ top: 4, bottom: 4 }}
            className={cn(
              'h-10 w-12 items-center justify-center rounded-lg',
              isSelected && 'bg-typography-white',
            )}
            onPress={() => onSelect(option)}
          >
            <IoniconsIcon
              name={`phone-${option}-outline`}
              className={isSelected ? 'text-constant-normal' : 'text-typography-white'}
            />
          </HapticPressable>
        );
      })}
    </Box>
  );
}
