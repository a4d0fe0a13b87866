import { createContext, type ReactNode } from 'react';

export interface PortalItem {
  id: number;
  node: ReactNode;
}

export interface PortalActions {
  /** Draws `node` above everything drawn so far; gives the id under which it can be replaced or removed. */
  setPortalItem: (node: ReactNode) => number;
  updatePortalItem: (id: number, node: ReactNode) => void;
  removePortalItem: (id: number) => void;
}

export const PortalContext = createContext<(PortalActions & { items: readonly PortalItem[] }) | undefined>(
  undefined,
);

/** The operations alone, so that those who only add and remove items are not drawn again with every item. */
export const PortalActionsContext = createContext<PortalActions | undefined>(undefined);
