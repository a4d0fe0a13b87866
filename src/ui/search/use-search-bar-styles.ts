import { useEffect } from 'react';
import { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { usePageWidth } from '../widgets/use-page-width';

const BUTTON = 40;
const GAP = 16;
const SIDES = 2 * 16;
const CANCEL_WIDTH = 60;
/** Size of the search icon's box when collapsed and when expanded. Collapsed, it fills the button inside its border. */
const GLYPH_BOX = [BUTTON - 2, 20];

const SLOT_TIMING = { duration: 300, easing: Easing.linear };
const ADD_TIMING = { duration: 200 };

/** Returns animated styles for the parts of the search bar, between collapsed (0) and expanded (1). */
export function useSearchBarStyles(isExpanded: boolean, hasAdd: boolean) {
  const pageWidth = usePageWidth();
  const target = isExpanded ? 1 : 0;
  const slots = useSharedValue(target);
  const add = useSharedValue(target);
  useEffect(() => {
    slots.set(withTiming(target, SLOT_TIMING));
    add.set(withTiming(target, ADD_TIMING));
  }, [target, slots, add]);

  const titleWidth = pageWidth - SIDES - 2 * BUTTON - GAP - 10;
  const searchWidth = pageWidth - SIDES - CANCEL_WIDTH - GAP;
  const actionWidth = hasAdd ? BUTTON + GAP : 0;
  return {
    back: useAnimatedStyle(() => ({ width: BUTTON * (1 - slots.get()), opacity: 1 - slots.get() })),
    title: useAnimatedStyle(() => ({ width: titleWidth * (1 - slots.get()), opacity: 1 - slots.get() })),
    search: useAnimatedStyle(() => ({ width: interpolate(slots.get(), [0, 1], [BUTTON, searchWidth]) })),
    glyph: useAnimatedStyle(() => {
      const edge = interpolate(slots.get(), [0, 1], GLYPH_BOX);
      return { width: edge, height: edge };
    }),
    action: useAnimatedStyle(() => ({
      width: interpolate(slots.get(), [0, 1], [actionWidth, BUTTON + 2 * GAP]),
    })),
    add: useAnimatedStyle(() => ({
      opacity: 1 - add.get(),
      transform: [{ rotate: `${45 * add.get()}deg` }],
    })),
    cancel: useAnimatedStyle(() => ({ opacity: slots.get() })),
  };
}
