import { notifyManager, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { createQueryClient } from './query-client';

// React Query otherwise notifies hooks with `setTimeout`, too late for a test that has awaited the request.
notifyManager.setScheduler(queueMicrotask);

/** Replaced before each test. */
export let queryClient = createQueryClient();

export const QueryWrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

beforeEach(() => {
  queryClient = createQueryClient();
});
afterEach(() => queryClient.clear());
