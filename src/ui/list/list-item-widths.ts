export interface ListItemWidths {
  /** Which side of the row has the say over its width; "balanced" by default. */
  dynamicWidth?: 'balanced' | 'left' | 'right';
  /** Most that the left side takes with "left", in per cent: 60 to 85 in steps of 5, 75 by default. */
  leftMaxWidth?: number;
  /** The same for the right side with "right". */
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

/** How a row's two sides share its width. */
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
