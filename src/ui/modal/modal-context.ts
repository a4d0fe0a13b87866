import { createContext, useContext } from 'react';
import type { ModalPanelSize, ModalPlacement } from './modal-rules';

export const ModalContext = createContext<{ size: ModalPanelSize; placement: ModalPlacement } | undefined>(
  undefined,
);

/** Whether the caller is drawn on a modal's panel and not on a page. */
export const useIsInModal = () => useContext(ModalContext) !== undefined;
