import { createContext, type ReactNode } from 'react';

export interface PortalItem {
  id: number;
  node: ReactNode;
}

export interface PortalActions {
  /** Renders `node` above all other items. Returns the id for updating or removing it. */
  setPortalItem: (node: ReactNode) => number;
  updatePortalItem: (id: number, node: ReactNode) => void;
  removePortalItem: (id: number) => void;
}

export const PortalContext = createContext<(PortalActions & { items: readonly PortalItem[] }) | undefined>(
  undefined,
);
