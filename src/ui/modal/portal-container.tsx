import type { ComponentProps } from 'react';
import { PortalView } from './portal-view';
import { useTeleport } from './use-teleport';

/** Renders a `PortalView` above the whole app instead of in place. */
export function PortalContainer(props: ComponentProps<typeof PortalView>) {
  useTeleport(<PortalView {...props} />);
  return null;
}
