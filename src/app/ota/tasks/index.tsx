export { OtaTasksPage as default } from '@/features/firmware/tasks/ota-tasks-page';
