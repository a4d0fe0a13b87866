import { createContext, useContext } from 'react';
import type { ModalPlacement, ModalSize } from './modal-rules';

export const ModalContext = createContext<{ size: ModalSize; placement: ModalPlacement } | undefined>(
  undefined,
);

/** Whether the caller is drawn on a modal's panel and not on a page. */
export const useIsInModal = () => useContext(ModalContext) !== undefined;
