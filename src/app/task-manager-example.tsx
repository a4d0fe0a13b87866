export { TaskManagerExampleScreen as default } from '@/features/tools/tasks/task-manager-example-screen';
