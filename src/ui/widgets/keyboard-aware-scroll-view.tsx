import type { ComponentProps } from 'react';
import { KeyboardAwareScrollView as FacilityScrollView } from 'react-native-keyboard-controller';

/** Room between the focused field and the keyboard. */
export const defaultBottomOffset = 10;

/** The same for forms whose fields tell below themselves what is wrong. */
export const formErrorBottomOffset = 38;

/** The scrolling container of a form: the focused field stays above the keyboard. */
export const KeyboardAwareScrollView = ({
  bottomOffset = defaultBottomOffset,
  ...props
}: ComponentProps<typeof FacilityScrollView>) => (
  <FacilityScrollView
    keyboardShouldPersistTaps="handled"
    showsVerticalScrollIndicator={false}
    {...props}
    bottomOffset={bottomOffset}
  />
);
