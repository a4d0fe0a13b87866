import { router } from 'expo-router';
import { Logger } from '@/core/log/logger';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';

interface ErrorFallbackProps {
  error?: Error;
  onRetry: () => void;
}

const log = Logger.extend('ErrorBoundary');

/** Goes back to the first screen of the stack, which has not failed. */
function goHome(): void {
  try {
    if (router.canDismiss()) router.dismissAll();
  } catch (error) {
    log.error('go home error', error);
  }
}

export function ErrorFallback({ error, onRetry }: ErrorFallbackProps) {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 items-center justify-center gap-4 bg-base-bg px-6">
      <Text size="xl" bold className="text-center">
        {t('error.somethingWrong')}
      </Text>
      <Text className="text-center text-typography-secondary">{error?.message}</Text>
      <Box className="w-full max-w-80 gap-3">
        <HapticButton size="lg" onPress={goHome}>
          <ButtonText>{t('common.buttons.back')}</ButtonText>
        </HapticButton>
        <HapticButton size="lg" action="negative" onPress={onRetry}>
          <ButtonText>{t('common.buttons.retry')}</ButtonText>
        </HapticButton>
      </Box>
    </Box>
  );
}
