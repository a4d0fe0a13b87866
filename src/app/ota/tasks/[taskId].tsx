export { OtaTaskDetailPage as default } from '@/features/firmware/tasks/ota-task-detail-page';
