export { EventDetailPage as default } from '@/features/events/detail/event-detail-page';
