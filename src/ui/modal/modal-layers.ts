import { useLayoutEffect, useState } from 'react';
import { create } from 'zustand';

/** Modals and sheets above the app, lowest first. */
const useLayers = create<{ open: readonly symbol[] }>(() => ({ open: [] }));

/** Adds `layer` on top. Returns a function that removes it. */
export function openLayer(layer: symbol): () => void {
  useLayers.setState(({ open }) => ({ open: [...open, layer] }));
  return () => useLayers.setState(({ open }) => ({ open: open.filter((other) => other !== layer) }));
}

/** Adds a layer while `isShown`. `isCovered` is true while another layer is above it. */
export function useModalLayer(isShown: boolean): { isCovered: boolean } {
  const [layer] = useState(() => Symbol('modal'));

  useLayoutEffect(() => (isShown ? openLayer(layer) : undefined), [isShown, layer]);

  return { isCovered: useLayers(({ open }) => open.includes(layer) && open.at(-1) !== layer) };
}

export const useIsAppCovered = () => useLayers(({ open }) => open.length > 0);
