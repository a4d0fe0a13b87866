import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import { createStoreStorage } from '../storage/store-storage';

/** `idle` waits for the queue to be started, `pending` for its turn. */
export type TaskStatus = 'idle' | 'pending' | 'running' | 'completed' | 'failed' | 'canceled';

export interface ManagedTask {
  /** Begins with the task's number, up to the first "-". */
  id: string;
  taskName: string;
  status: TaskStatus;
  /** From 0 to 1. */
  progress: number;
  /** How often it has been run. */
  attempts: number;
  createdAt: number;
  /** Of the last run, as are the end and the duration; all in ms. */
  startTime?: number;
  endTime?: number;
  duration?: number;
  error?: string;
  /** Kept so that the task can be run after a restart. */
  payload?: unknown;
  timeout?: number;
}

interface TaskStore {
  /** Newest first. */
  tasks: ManagedTask[];
  addTask: (task: ManagedTask) => void;
  updateTask: (id: string, patch: Partial<ManagedTask>) => void;
  removeTask: (id: string) => void;
  getTask: (id: string) => ManagedTask | undefined;
  setTasks: (tasks: ManagedTask[]) => void;
  clearTasks: () => void;
}

export const useTaskStore = create<TaskStore>()(
  persist(
    (set, get) => ({
      tasks: [],
      addTask: (task) => set(({ tasks }) => ({ tasks: [task, ...tasks] })),
      updateTask: (id, patch) =>
        set(({ tasks }) => ({ tasks: tasks.map((task) => (task.id === id ? { ...task, ...patch } : task)) })),
      removeTask: (id) => set(({ tasks }) => ({ tasks: tasks.filter((task) => task.id !== id) })),
      getTask: (id) => get().tasks.find((task) => task.id === id),
      setTasks: (tasks) => set({ tasks }),
      clearTasks: () => set({ tasks: [] }),
    }),
    { name: 'task-manager', storage: createStoreStorage() },
  ),
);
