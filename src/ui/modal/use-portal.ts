import { type ReactNode, useContext, useMemo } from 'react';
import { PortalActionsContext } from './portal-context';

/** Renders nodes above the whole app. Without a `PortalProvider`, all functions do nothing. */
export function usePortal() {
  const actions = useContext(PortalActionsContext);
  return useMemo(
    () => ({
      add: (node: ReactNode) => actions?.setPortalItem(node),
      update: (id: number, node: ReactNode) => actions?.updatePortalItem(id, node),
      remove: (id: number) => actions?.removePortalItem(id),
    }),
    [actions],
  );
}
