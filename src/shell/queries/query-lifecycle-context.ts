import { createContext } from 'react';
import { carryContextIntoModals } from '@/ui/modal/carried-contexts';

export interface QueryLifecycle {
  /** Counts how often the phone has come back online, so that an unfocused screen can react later. */
  reconnectVersion: number;
  /** Whether the app is in the foreground. */
  isAppActive: boolean;
}

export const QueryLifecycleContext = createContext<QueryLifecycle>({
  reconnectVersion: 0,
  isAppActive: true,
});
carryContextIntoModals(QueryLifecycleContext);
