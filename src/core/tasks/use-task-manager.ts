import { useShallow } from 'zustand/react/shallow';
import { useTaskStore } from '../stores/task-store';
import { TaskManager } from './task-manager';

export function useTaskManager() {
  const tasks = useTaskStore((store) => store.tasks);
  // `getStatus` isn't part of the store, but the store is updated whenever the status changes.
  const taskStatus = useTaskStore(useShallow(() => TaskManager.getStatus()));
  return { taskManager: TaskManager, tasks, taskStatus };
}
