import type { ComponentProps } from 'react';
import { PortalView } from './portal-view';
import { useTeleport } from './use-teleport';

/** Draws a `PortalView` with its own properties above the whole app, and nothing in place. */
export function PortalContainer(props: ComponentProps<typeof PortalView>) {
  useTeleport(<PortalView {...props} />);
  return null;
}
