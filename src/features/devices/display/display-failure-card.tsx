import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { FramedPicture } from '@/ui/pictures/framed-picture';

interface DisplayFailureCardProps {
  title: string;
  reason: string;
  imageUrl?: string;
  thumbnailUrl?: string;
  /** Changes when the picture behind the same URL changes. */
  cacheKey?: string;
  retryText: string;
  /** True while a retry or a dismissal is running. */
  operating?: boolean;
  /** Dims the retry button without disabling it, so that a press can show the reason. */
  retryUnavailable?: boolean;
  /** True when the server has rejected a retry of this failure. */
  retryDisabled?: boolean;
  onRetry: () => void;
  onClose: () => void;
  className?: string;
}

const PICTURE_ROOM = { width: 91, height: 64 };

/** Shows content that could not be delivered, with buttons for retrying and dismissing it. */
export function DisplayFailureCard({
  operating = false,
  retryUnavailable = false,
  retryDisabled = false,
  ...props
}: DisplayFailureCardProps) {
  const { t } = useTranslation();
  return (
    <Box
      className={cn('gap-3 rounded-2xl border border-outline-100 bg-background-500 p-[7px]', props.className)}
    >
      <Box className="flex-row gap-3">
        <FramedPicture
          testID="failed-picture"
          uri={props.imageUrl || props.thumbnailUrl}
          thumbnailUri={props.thumbnailUrl}
          cacheKey={props.cacheKey}
          room={PICTURE_ROOM}
        />
        <Box className="flex-1 gap-0.5 pt-1">
          <Box className="flex-row items-start">
            <Text numberOfLines={2} className="flex-1 text-md font-medium text-error-normal">
              {props.title}
            </Text>
            <HapticPressable
              aria-label={t('common.buttons.close')}
              disabled={operating}
              hitSlop={4}
              className="-my-2 size-10 items-center justify-center"
              onPress={props.onClose}
            >
              <MyIcon name="close" size="md" action="secondary" />
            </HapticPressable>
          </Box>
          <Text numberOfLines={2} className="pr-2 text-sm text-typography-secondary">
            {props.reason}
          </Text>
        </Box>
      </Box>
      <HapticButton
        size="lg"
        isDisabled={operating || retryDisabled}
        aria-busy={operating}
        className={cn('min-h-12', (retryUnavailable || retryDisabled) && 'opacity-70')}
        onPress={props.onRetry}
      >
        <ButtonText>{props.retryText}</ButtonText>
      </HapticButton>
    </Box>
  );
}
