export const TAB_BAR_HEIGHT = 56;

/** From the bottom edge of the screen to the bar. */
export const TAB_BAR_FLOAT_BOTTOM_OFFSET = 36;

export const TAB_BAR_CONTENT_BOTTOM_SPACING = 16;

/** The bottom padding that keeps a tab's last items clear of the bar. */
export const TAB_BAR_CONTENT_BOTTOM_INSET =
  TAB_BAR_HEIGHT + TAB_BAR_FLOAT_BOTTOM_OFFSET + TAB_BAR_CONTENT_BOTTOM_SPACING;

const ABOVE_PHONE_BUTTONS = 8;

/** How much higher the bar floats where the phone's own buttons, at the same edge, would cover it. */
export const getTabBarLift = (bottomInset: number): number =>
  Math.max(0, bottomInset + ABOVE_PHONE_BUTTONS - TAB_BAR_FLOAT_BOTTOM_OFFSET);
