import type { Control, FieldPath, FieldValues, RegisterOptions } from 'react-hook-form';

export interface FieldBinding<Values extends FieldValues, Name extends FieldPath<Values>> {
  control: Control<Values>;
  name: Name;
  rules?: Omit<RegisterOptions<Values, Name>, 'disabled' | 'setValueAs' | 'valueAsDate' | 'valueAsNumber'>;
}
