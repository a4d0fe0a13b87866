export { EventsPage as default } from '@/features/events/list/events-page';
