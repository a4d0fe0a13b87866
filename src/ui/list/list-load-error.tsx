import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '../icons/feather-icon';
import { MainButton } from '../widgets/main-button';
import { ListEmpty } from './list-empty';

interface ListLoadErrorProps {
  message: string;
  onRetry: () => void;
}

/** Stands in a list that could not be loaded. */
export function ListLoadError({ message, onRetry }: ListLoadErrorProps) {
  const { t } = useTranslation();
  return (
    <ListEmpty
      isEmpty
      centered
      message={message}
      icon={<FeatherIcon name="x-circle" size={40} action="error" />}
    >
      <MainButton
        icon="refresh"
        label={t('common.buttons.retry')}
        className="mt-6 h-12 min-w-40"
        onPress={onRetry}
      />
    </ListEmpty>
  );
}
