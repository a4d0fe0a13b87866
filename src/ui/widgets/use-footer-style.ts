import { useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The room below the actions at the foot of a screen. */
export function useFooterStyle() {
  const { bottom } = useSafeAreaInsets();
  return useMemo(() => {
    const marginBottom = Math.max(bottom, 20);
    return { marginBottom, paddingBottom: marginBottom > 32 ? 0 : 12 };
  }, [bottom]);
}
