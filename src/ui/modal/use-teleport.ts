import { type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { PortalActionsContext } from './portal-context';

/**
 * Draws `node` through the portal host for as long as the calling component lives. Tells whether there is
 * a host.
 */
export function useTeleport(node: ReactNode): boolean {
  const portal = useContext(PortalActionsContext);
  const id = useRef<number>(undefined);

  // In the layout phase, so that what is drawn up there never lags a frame behind its owner: a text field
  // whose value comes late loses its cursor.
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
