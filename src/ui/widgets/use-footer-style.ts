import { useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Space below the buttons at the bottom of a screen. */
export function useFooterStyle() {
  const { bottom } = useSafeAreaInsets();
  return useMemo(() => {
    const marginBottom = Math.max(bottom, 20);
    return { marginBottom, paddingBottom: marginBottom > 32 ? 0 : 12 };
  }, [bottom]);
}
