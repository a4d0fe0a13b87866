import { useTranslation } from '@/i18n/use-translation';
import { EventPageState } from '../event-page-state';

interface EventDetailStateProps {
  loading: boolean;
  isForbidden: boolean;
  onRetry: () => void;
}

/** Placeholder for an event that is loading or can't be shown. */
export function EventDetailState({ loading, isForbidden, onRetry }: EventDetailStateProps) {
  const { t } = useTranslation();
  return (
    <EventPageState
      loading={loading}
      message={t(isForbidden ? 'event.list.forbidden' : 'event.messages.detailLoadFailed')}
      onRetry={onRetry}
    />
  );
}
