import { type ComponentRef, Fragment, type ReactNode, useMemo, useRef, useState } from 'react';
import type { View } from 'react-native';
import { CoverableView } from './coverable-view';
import { useIsAppCovered } from './modal-layers';
import { ModalHostContext, PortalContext, type PortalItem } from './portal-context';

const renderItem = ({ id, node }: PortalItem) => <Fragment key={id}>{node}</Fragment>;

/** Renders the app, above it all portal items, and above them all modals. Within both, the oldest comes first. */
export function PortalProvider({ children }: { children?: ReactNode }) {
  const [items, { add, update, remove }] = usePortalItems();
  const [modals, modalHost] = usePortalItems();
  const portal = useMemo(
    () => ({ items, setPortalItem: add, updatePortalItem: update, removePortalItem: remove }),
    [items, add, update, remove],
  );

  return (
    <ModalHostContext value={modalHost}>
      <PortalContext value={portal}>
        <AppLayer>{children}</AppLayer>
        {items.map(renderItem)}
        {modals.map(renderItem)}
      </PortalContext>
    </ModalHostContext>
  );
}

let lastId = 0;

function usePortalItems() {
  const [items, setItems] = useState<readonly PortalItem[]>([]);
  const [actions] = useState(() => ({
    add: (node: ReactNode) => {
      lastId += 1;
      const id = lastId;
      setItems((current) => [...current, { id, node }]);
      return id;
    },
    update: (id: number, node: ReactNode) => setItems((current) => replaceOrAppend(current, { id, node })),
    remove: (id: number) =>
      setItems((current) =>
        current.some((item) => item.id === id) ? current.filter((item) => item.id !== id) : current,
      ),
  }));
  return [items, actions] as const;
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
