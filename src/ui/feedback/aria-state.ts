import type { AccessibilityState } from 'react-native';

/** Converts `accessibilityState`, which browsers ignore, to ARIA props, which also work on phones. */
export const ariaStateOf = ({ busy, checked, disabled, expanded, selected }: AccessibilityState = {}) => ({
  'aria-busy': busy,
  'aria-checked': checked,
  'aria-disabled': disabled,
  'aria-expanded': expanded,
  'aria-selected': selected,
});
