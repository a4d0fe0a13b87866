import { createContext, useContext, useMemo } from 'react';

export type FormControlState = {
  isDisabled?: boolean;
  isInvalid?: boolean;
  isReadOnly?: boolean;
  isRequired?: boolean;
};

/** State of the surrounding `FormControl`. */
export const FormControlStateContext = createContext<FormControlState>({});

/** Returns the state of a control. Its own values take precedence over those of the surrounding `FormControl`. */
export function useFormControlState(own: FormControlState): FormControlState {
  const around = useContext(FormControlStateContext);
  const isDisabled = own.isDisabled ?? around.isDisabled;
  const isInvalid = own.isInvalid ?? around.isInvalid;
  const isReadOnly = own.isReadOnly ?? around.isReadOnly;
  const isRequired = own.isRequired ?? around.isRequired;
  return useMemo(
    () => ({ isDisabled, isInvalid, isReadOnly, isRequired }),
    [isDisabled, isInvalid, isReadOnly, isRequired],
  );
}
