import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '../feedback/haptic-button';
import { MyIcon } from '../icons/my-icon';
import { ButtonText } from '../kit/button';

export function RetryButton({ onPress }: { onPress: () => unknown }) {
  const { t } = useTranslation();
  return (
    <HapticButton variant="outline" size="lg" className="min-h-12 min-w-40" onPress={() => void onPress()}>
      <MyIcon name="refresh" size="md" action="primary" />
      <ButtonText>{t('common.buttons.retry')}</ButtonText>
    </HapticButton>
  );
}
