import { useShallow } from 'zustand/react/shallow';
import { useTaskStore } from '../stores/task-store';
import { TaskManager } from './task-manager';

/** The task manager with its list and status, for a screen. Every change of the status changes the list. */
export function useTaskManager() {
  const tasks = useTaskStore((store) => store.tasks);
  const taskStatus = useTaskStore(useShallow(() => TaskManager.getStatus()));
  return { taskManager: TaskManager, tasks, taskStatus };
}
