import { useLayoutEffect, useState } from 'react';
import { create } from 'zustand';

/** What is open above the app, lowest first. */
const useLayers = create<{ open: readonly symbol[] }>(() => ({ open: [] }));

/** Puts `layer` on top of the pile; gives the function that takes it off. */
export function openLayer(layer: symbol): () => void {
  useLayers.setState(({ open }) => ({ open: [...open, layer] }));
  return () => useLayers.setState(({ open }) => ({ open: open.filter((other) => other !== layer) }));
}

/** Takes a place on the pile of open modals while `isShown`; tells whether another one lies above. */
export function useModalLayer(isShown: boolean): { isCovered: boolean } {
  const [layer] = useState(() => Symbol('modal'));

  useLayoutEffect(() => (isShown ? openLayer(layer) : undefined), [isShown, layer]);

  return { isCovered: useLayers(({ open }) => open.includes(layer) && open.at(-1) !== layer) };
}

export const useIsAppCovered = () => useLayers(({ open }) => open.length > 0);
