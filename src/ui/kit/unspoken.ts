import { Platform } from 'react-native';

/**
 * Hides an element without children from screen readers. On phones, `aria-hidden` would also hide it from tests that
 * look for its `testID`, but browsers know nothing else.
 */
export const unspoken = { 'aria-hidden': Platform.OS === 'web', importantForAccessibility: 'no' } as const;
