import { createContext } from 'react';
import { carryContextIntoModals } from '@/ui/modal/carried-contexts';

export interface QueryLifecycle {
  /** How often the phone has come back online. Counted, so that a screen out of sight can act on it later. */
  reconnectVersion: number;
  /** Whether the app is in the foreground. */
  isAppActive: boolean;
}

export const QueryLifecycleContext = createContext<QueryLifecycle>({
  reconnectVersion: 0,
  isAppActive: true,
});
carryContextIntoModals(QueryLifecycleContext);
