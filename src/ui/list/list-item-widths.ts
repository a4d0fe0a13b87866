export interface ListItemWidths {
  /** The side that is as wide as its content. Default: "balanced", where the right side takes at most half. */
  dynamicWidth?: 'balanced' | 'left' | 'right';
  /** Maximum width with "left", in percent: 60 to 85 in steps of 5. Default: 75. */
  leftMaxWidth?: number;
  /** Maximum width with "right". Same values as `leftMaxWidth`. */
  rightMaxWidth?: number;
}

const maxWidths: Partial<Record<number, string>> = {
  60: 'max-w-[60%]',
  65: 'max-w-[65%]',
  70: 'max-w-[70%]',
  75: 'max-w-[75%]',
  80: 'max-w-[80%]',
  85: 'max-w-[85%]',
};

export function listItemWidthClasses({
  dynamicWidth = 'balanced',
  leftMaxWidth = 75,
  rightMaxWidth = 75,
}: ListItemWidths) {
  const rest = 'min-w-0 flex-1';
  const byContent = (maxWidth = '') => `shrink ${maxWidth}`.trim();
  if (dynamicWidth === 'left') return { left: byContent(maxWidths[leftMaxWidth]), right: rest };
  if (dynamicWidth === 'right') return { left: rest, right: byContent(maxWidths[rightMaxWidth]) };
  return { left: rest, right: byContent('max-w-[50%]') };
}
