import { useWindowDimensions } from 'react-native';

/** On a tablet or in a browser window, longer rows would lose the eye on its way from one end to the other. */
export const MAX_PAGE_WIDTH = 640;

/** How wide pages are drawn. */
export const usePageWidth = (): number => Math.min(useWindowDimensions().width, MAX_PAGE_WIDTH);
