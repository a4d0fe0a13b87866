import { useMemo, useRef } from 'react';
import { Modal } from './modal';
import type { ModalProps } from './modal-props';
import { usePortal } from './use-portal';

export type ModalContent = Omit<ModalProps, 'visible' | 'setVisible'>;

interface ShownModal {
  id: number;
  content: ModalContent;
}

/** The modal that was shown last by any caller and is still drawn. */
let lastShownAnywhere: ShownModal | undefined;

/** Shows a modal from a handler; it lives on when the caller goes away. */
export function useModal() {
  const portal = usePortal();
  const lastShown = useRef<ShownModal>(undefined);

  return useMemo(() => {
    const draw = (shown: ShownModal, visible: boolean) =>
      portal.update(
        shown.id,
        <Modal
          {...shown.content}
          visible={visible}
          setVisible={(next) => !next && draw(shown, false)}
          onClosed={() => {
            shown.content.onClosed?.();
            forget(shown);
          }}
        />,
      );

    const forget = (shown: ShownModal) => {
      portal.remove(shown.id);
      if (lastShown.current?.id === shown.id) lastShown.current = undefined;
      if (lastShownAnywhere?.id === shown.id) lastShownAnywhere = undefined;
    };

    return {
      show: (content: ModalContent) => {
        const id = portal.add(null);
        if (id === undefined) return;
        const shown = { id, content };
        lastShown.current = shown;
        lastShownAnywhere = shown;
        draw(shown, true);
      },
      /** Closes this caller's last modal, or else the last one that anybody has shown. */
      hide: () => {
        const shown = lastShown.current ?? lastShownAnywhere;
        if (shown) draw(shown, false);
      },
    };
  }, [portal]);
}
