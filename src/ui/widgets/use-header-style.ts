import { useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const CONTENT_HEIGHT = 40;
const ROW_PADDING = 8;

/**
 * Dimensions of the header, for screens with a top of their own. `headerHeight` doesn't include the safe-area inset.
 */
export function useHeaderStyle() {
  const { top } = useSafeAreaInsets();
  return useMemo(
    () => ({
      headerStyle: { paddingTop: top, height: CONTENT_HEIGHT },
      headerTop: top,
      headerHeight: CONTENT_HEIGHT + 2 * ROW_PADDING,
    }),
    [top],
  );
}
