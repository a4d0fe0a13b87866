import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';

interface DeviceFoundHelpEntryProps {
  label?: string;
  className?: string;
  onPress: () => void;
}

/** Link to the help for users who can't find their device. */
export function DeviceFoundHelpEntry({ label, className, onPress }: DeviceFoundHelpEntryProps) {
  const { t } = useTranslation();
  return (
    <HapticPressable
      testID="add-device-found-help-entry"
      className={cn('min-h-12 flex-row items-center justify-center gap-1.5', className)}
      onPress={onPress}
    >
      <MyIcon name="help" size="sm" action="success" />
      <Text size="md" className="shrink font-medium text-success-600">
        {label ?? t('device.add.scan.deviceFoundHelpEntry')}
      </Text>
    </HapticPressable>
  );
}
