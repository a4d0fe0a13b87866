export const TAB_BAR_HEIGHT = 56;

/** Distance between the bar and the bottom edge of the screen. */
export const TAB_BAR_FLOAT_BOTTOM_OFFSET = 36;

export const TAB_BAR_CONTENT_BOTTOM_SPACING = 16;

/** Bottom padding that keeps the last items of a tab above the bar. */
export const TAB_BAR_CONTENT_BOTTOM_INSET =
  TAB_BAR_HEIGHT + TAB_BAR_FLOAT_BOTTOM_OFFSET + TAB_BAR_CONTENT_BOTTOM_SPACING;

const ABOVE_PHONE_BUTTONS = 8;

/** Additional distance from the bottom edge when the phone's own buttons would cover the bar. */
export const getTabBarLift = (bottomInset: number): number =>
  Math.max(0, bottomInset + ABOVE_PHONE_BUTTONS - TAB_BAR_FLOAT_BOTTOM_OFFSET);
