import { useLayoutEffect, useState } from 'react';
import { create } from 'zustand';

/** The open modals, lowest first. */
const useLayers = create<{ open: readonly symbol[] }>(() => ({ open: [] }));

/** Takes a place on the pile of open modals while `isShown`; tells whether another one lies above. */
export function useModalLayer(isShown: boolean): { isCovered: boolean } {
  const [layer] = useState(() => Symbol('modal'));

  useLayoutEffect(() => {
    if (!isShown) return;
    useLayers.setState(({ open }) => ({ open: [...open, layer] }));
    return () => useLayers.setState(({ open }) => ({ open: open.filter((other) => other !== layer) }));
  }, [isShown, layer]);

  return { isCovered: useLayers(({ open }) => open.includes(layer) && open.at(-1) !== layer) };
}

export const useIsAppCovered = () => useLayers(({ open }) => open.length > 0);
