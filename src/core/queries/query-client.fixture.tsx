import { notifyManager, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { createQueryClient } from './query-client';

// Otherwise hooks hear of the end of a request after the test has waited for it.
notifyManager.setScheduler(queueMicrotask);

/** What the hooks of a test keep their queries in: a new one for each test. */
export let queryClient = createQueryClient();

export const QueryWrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

beforeEach(() => {
  queryClient = createQueryClient();
});
afterEach(() => queryClient.clear());
