import { type ComponentRef, Fragment, type ReactNode, useMemo, useRef, useState } from 'react';
import type { View } from 'react-native';
import { CoverableView } from './coverable-view';
import { useIsAppCovered } from './modal-layers';
import { type PortalActions, PortalContext, type PortalItem } from './portal-context';

let lastId = 0;

/** Renders the app, and above it all portal items, oldest first. */
export function PortalProvider({ children }: { children?: ReactNode }) {
  const [items, setItems] = useState<readonly PortalItem[]>([]);

  const actions = useMemo<PortalActions>(
    () => ({
      setPortalItem: (node) => {
        lastId += 1;
        const id = lastId;
        setItems((current) => [...current, { id, node }]);
        return id;
      },
      updatePortalItem: (id, node) => setItems((current) => replaceOrAppend(current, { id, node })),
      removePortalItem: (id) =>
        setItems((current) =>
          current.some((item) => item.id === id) ? current.filter((item) => item.id !== id) : current,
        ),
    }),
    [],
  );
  const portal = useMemo(() => ({ items, ...actions }), [items, actions]);

  return (
    <PortalContext value={portal}>
      <AppLayer>{children}</AppLayer>
      {items.map((item) => (
        <Fragment key={item.id}>{item.node}</Fragment>
      ))}
    </PortalContext>
  );
}

function replaceOrAppend(items: readonly PortalItem[], next: PortalItem): readonly PortalItem[] {
  const known = items.some((item) => item.id === next.id);
  return known ? items.map((item) => (item.id === next.id ? next : item)) : [...items, next];
}

/** The app itself. Keyboard focus and screen readers skip it while a modal covers it. */
function AppLayer({ children }: { children?: ReactNode }) {
  const view = useRef<ComponentRef<typeof View>>(null);
  return (
    <CoverableView view={view} covered={useIsAppCovered()} className="flex-1">
      {children}
    </CoverableView>
  );
}
