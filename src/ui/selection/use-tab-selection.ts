import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { useBackPress } from '../modal/use-back-press';
import { useHiddenTabBar } from '../tab-bar/use-hidden-tab-bar';
import type { ItemKey } from './batch-selection';
import { useBatchSelection } from './use-batch-selection';

/**
 * Selection on one of the main tabs. Hides the tab bar while rows can be selected, and ends when the user leaves the
 * tab or presses back.
 */
export function useTabSelection<Item extends object>(items: readonly Item[], itemKey: ItemKey<Item>) {
  const selection = useBatchSelection(items, { itemKey });
  const { selectionMode, exitSelection } = selection;
  useHiddenTabBar(selectionMode);
  useBackPress(() => {
    exitSelection();
    return true;
  }, selectionMode);
  useFocusEffect(useCallback(() => exitSelection, [exitSelection]));
  return selection;
}
