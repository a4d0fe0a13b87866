import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { PageLoading } from '@/ui/feedback/page-loading';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { ButtonText } from '@/ui/kit/button';
import { ListEmpty } from '@/ui/list/list-empty';

interface EventPageStateProps {
  /** A spinner takes the place of everything else. */
  loading?: boolean;
  message: string;
  icon?: MyIconName;
  /** Without it there is no button. */
  onRetry?: () => void;
}

/** What stands in place of events. */
export function EventPageState({ loading = false, message, icon = 'info-f', onRetry }: EventPageStateProps) {
  const { t } = useTranslation();
  if (loading) return <PageLoading />;
  return (
    <ListEmpty
      isEmpty
      centered
      containerClassName="px-4"
      icon={<MyIcon name={icon} size={56} action="disabled" />}
      message={message}
    >
      {onRetry && (
        <HapticButton size="lg" variant="outline" className="mt-6 min-h-12 min-w-40" onPress={onRetry}>
          <ButtonText>{t('event.list.retry')}</ButtonText>
        </HapticButton>
      )}
    </ListEmpty>
  );
}
