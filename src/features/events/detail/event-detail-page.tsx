import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from '@/i18n/use-translation';
import { withErrorBoundary } from '@/shell/crash/with-error-boundary';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import { useEventDetail } from '../data/use-event-detail';
import { EventDetailContent } from './event-detail-content';
import { EventDetailState } from './event-detail-state';

export const EventDetailPage = withErrorBoundary(function EventDetailPage() {
  const { t } = useTranslation();
  const { eventId } = useLocalSearchParams<{ eventId: string }>();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('event.detail.title')} />
      <EventDetail eventId={eventId} />
    </Box>
  );
});

function EventDetail({ eventId }: { eventId?: string }) {
  const { event, isLoading, isForbidden, retry } = useEventDetail(eventId);
  return event && !isForbidden ? (
    <EventDetailContent event={event} />
  ) : (
    <EventDetailState loading={isLoading} isForbidden={isForbidden} onRetry={() => void retry()} />
  );
}
