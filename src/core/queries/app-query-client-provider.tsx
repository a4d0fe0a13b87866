import { type DefaultOptions, QueryClientProvider } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { createQueryClient } from './query-client';

interface AppQueryClientProviderProps {
  children: ReactNode;
  /** Only read on mount. */
  defaultOptions?: DefaultOptions;
}

export function AppQueryClientProvider({ children, defaultOptions }: AppQueryClientProviderProps) {
  const [client] = useState(() => createQueryClient(defaultOptions));
  return <QueryClientProvider client={client}>{children}</QueryClientProvider>;
}
