import { type ReactNode, useLayoutEffect, useRef } from 'react';
import type { Portal } from './portal-context';

/** Renders `node` in `host` while the calling component is mounted. */
export function useTeleport(host: Portal | undefined, node: ReactNode): void {
  const id = useRef<number>(undefined);

  // A layout effect, so that `node` is never rendered a frame later than its owner: a text field whose value comes late
  // loses its cursor position.
  useLayoutEffect(() => {
    if (id.current === undefined) id.current = host?.add(node);
    else host?.update(id.current, node);
  }, [host, node]);

  useLayoutEffect(
    () => () => {
      if (id.current !== undefined) host?.remove(id.current);
      id.current = undefined;
    },
    [host],
  );
}
