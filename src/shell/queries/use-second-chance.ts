import { useFocusEffect } from 'expo-router';
import { useCallback, useContext } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { QueryLifecycleContext } from './query-lifecycle-context';

/**
 * Loads what could not be loaded once more when the screen comes back to the front, or the phone back online. A tab
 * stays open, and would miss it until the app is started anew.
 */
export function useSecondChance(hasFailed: boolean, load: () => unknown): void {
  const { reconnectVersion } = useContext(QueryLifecycleContext);
  const retry = useStableCallback((_reconnectVersion: number) => {
    if (hasFailed) void load();
  });
  useFocusEffect(useCallback(() => retry(reconnectVersion), [retry, reconnectVersion]));
}
