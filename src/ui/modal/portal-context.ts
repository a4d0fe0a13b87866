import { createContext, type ReactNode } from 'react';

export interface PortalItem {
  id: number;
  node: ReactNode;
}

interface PortalContextValue {
  items: readonly PortalItem[];
  /** Renders `node` above all other items. Returns the id for updating or removing it. */
  setPortalItem: (node: ReactNode) => number;
  updatePortalItem: (id: number, node: ReactNode) => void;
  removePortalItem: (id: number) => void;
}

export const PortalContext = createContext<PortalContextValue | undefined>(undefined);

export interface Portal {
  /** Renders `node` on top. Returns the id for updating or removing it, or undefined if there is no host. */
  add: (node: ReactNode) => number | undefined;
  update: (id: number, node: ReactNode) => void;
  remove: (id: number) => void;
}

/**
 * Renders modals above the portal items. They aren't items themselves: a modal changes with every render of its owner,
 * and the owner renders again with every change of the items if it reads them.
 */
export const ModalHostContext = createContext<Portal | undefined>(undefined);
