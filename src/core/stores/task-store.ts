import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import { createStoreStorage } from '../storage/store-storage';

/** `idle`: the queue isn't running. `pending`: waiting for earlier tasks in the running queue. */
export type TaskStatus = 'idle' | 'pending' | 'running' | 'completed' | 'failed' | 'canceled';

export interface ManagedTask {
  /** The task's number, which is shown to the user, followed by "-" and the time of creation. */
  id: string;
  taskName: string;
  status: TaskStatus;
  /** From 0 to 1. */
  progress: number;
  attempts: number;
  createdAt: number;
  /** `startTime`, `endTime` and `duration` refer to the last run and are in ms. */
  startTime?: number;
  endTime?: number;
  duration?: number;
  error?: string;
  /** Persisted so that the task can run after an app restart. */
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
