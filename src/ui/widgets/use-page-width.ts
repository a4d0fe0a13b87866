import { useWindowDimensions } from 'react-native';

/** Wider rows would be hard to read on a tablet or in a browser. */
export const MAX_PAGE_WIDTH = 640;

export const usePageWidth = (): number => Math.min(useWindowDimensions().width, MAX_PAGE_WIDTH);
