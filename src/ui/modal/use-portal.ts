import { type ReactNode, useContext, useMemo } from 'react';
import { PortalActionsContext } from './portal-context';

/** Draws things above the whole app. Outside a portal host every operation does nothing. */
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
