import type { AccessibilityState } from 'react-native';

/** A control's state by the names that phone and browser both know: the browser ignores the record. */
export const ariaStateOf = ({ busy, checked, disabled, expanded, selected }: AccessibilityState = {}) => ({
  'aria-busy': busy,
  'aria-checked': checked,
  'aria-disabled': disabled,
  'aria-expanded': expanded,
  'aria-selected': selected,
});
