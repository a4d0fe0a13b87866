import { memo } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { HapticTouchableOpacity } from '../feedback/haptic-touchable-opacity';
import { MyIcon } from '../icons/my-icon';
import { Box } from '../kit/box';
import { HStack } from '../kit/hstack';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

type ImageErrorPlaceholderProps = {
  message?: string;
  onRetry?: () => void;
  showRetry?: boolean;
  className?: string;
};

export const ImageErrorPlaceholder = memo(function ImageErrorPlaceholder({
  message,
  onRetry,
  showRetry = true,
  className,
}: ImageErrorPlaceholderProps) {
  const { t } = useTranslation();
  const classes = cn(
    'flex-1 items-center justify-center gap-1 self-stretch rounded-lg bg-gray-200',
    className,
  );
  const sign = (
    <>
      <MyIcon name="photo" size="lg" action="auxiliary" />
      {message ? (
        <Text size="xs" className="text-center text-typography-secondary">
          {message}
        </Text>
      ) : null}
    </>
  );
  if (!showRetry || !onRetry) return <Box className={classes}>{sign}</Box>;
  return (
    <HapticTouchableOpacity className={classes} onPress={onRetry}>
      {sign}
      <HStack className="items-center gap-1">
        <MyIcon name="refresh" size="sm" action="auxiliary" />
        <Text size="xs" className="text-typography-auxiliary">
          {t('common.buttons.retry')}
        </Text>
      </HStack>
    </HapticTouchableOpacity>
  );
});
