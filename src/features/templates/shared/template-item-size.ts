import type { Size } from '@/core/helpers/fit-into';

/** Padding on each side of the page. */
export const CONTENT_PADDING = 16;
export const COLUMN_GAP = 16;
export const ITEM_PADDING = 8;
export const ITEM_BORDER = 1;
export const IMAGE_CONTAINER_PADDING = 4;

const LIST_IMAGE: Size = { width: 99, height: 72 };
const GRID_IMAGE_HEIGHT = 100;

export interface TemplateItemSize {
  itemWidth: number;
  /** Size of the area for the picture, inside its frame. */
  image: Size;
}

interface SizeInput {
  pageWidth: number;
  itemWidth?: number;
  numColumns?: number;
}

export function calculateListSize({ pageWidth, itemWidth }: SizeInput): TemplateItemSize {
  return { itemWidth: itemWidth ?? pageWidth - 2 * CONTENT_PADDING, image: LIST_IMAGE };
}

export function calculateGridSize({ pageWidth, itemWidth, numColumns = 2 }: SizeInput): TemplateItemSize {
  const width = itemWidth ?? Math.floor((pageWidth - 2 * CONTENT_PADDING - COLUMN_GAP) / numColumns);
  const innerWidth = width - 2 * (ITEM_PADDING + ITEM_BORDER);
  return {
    itemWidth: width,
    image: { width: innerWidth - 2 * IMAGE_CONTAINER_PADDING, height: GRID_IMAGE_HEIGHT },
  };
}
