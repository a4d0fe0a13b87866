import { type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { PortalActionsContext } from './portal-context';

/**
 * Renders `node` above the whole app while the calling component is mounted. Returns false without a `PortalProvider`.
 */
export function useTeleport(node: ReactNode): boolean {
  const portal = useContext(PortalActionsContext);
  const id = useRef<number>(undefined);

  // A layout effect, so that `node` is never rendered a frame later than its owner: a text field whose value comes late
  // loses its cursor position.
  useLayoutEffect(() => {
    if (!portal) return;
    if (id.current === undefined) id.current = portal.setPortalItem(node);
    else portal.updatePortalItem(id.current, node);
  }, [portal, node]);

  useLayoutEffect(
    () => () => {
      if (id.current !== undefined) portal?.removePortalItem(id.current);
      id.current = undefined;
    },
    [portal],
  );

  return portal !== undefined;
}
