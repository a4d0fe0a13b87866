import { createContext, useContext } from 'react';
import type { ModalPanelSize, ModalPlacement } from './modal-rules';

export const ModalContext = createContext<{ size: ModalPanelSize; placement: ModalPlacement } | undefined>(
  undefined,
);

export const useIsInModal = () => useContext(ModalContext) !== undefined;
