import { createContext, useContext, useMemo } from 'react';

export type FormControlState = {
  isDisabled?: boolean;
  isInvalid?: boolean;
  isReadOnly?: boolean;
  isRequired?: boolean;
};

/** The state of the field that the controls inside a form control belong to. */
export const FormControlStateContext = createContext<FormControlState>({});

/** A control's own state where it has one, else that of the form control around it. */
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
