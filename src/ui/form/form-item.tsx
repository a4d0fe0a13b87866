import type { ReactNode } from 'react';
import {
  FormControl,
  FormControlError,
  FormControlErrorText,
  FormControlHelper,
  FormControlHelperText,
  FormControlLabel,
  FormControlLabelText,
} from '../kit/form-control';
import { cn } from '../kit/tv';
import { useIsInFormCard } from './form-card';

/** Props that every form item passes on to its `FormItem`. */
export interface FormItemFrameProps {
  label?: string;
  help?: string;
  invalid?: boolean;
  required?: boolean;
  disabled?: boolean;
  readOnly?: boolean;
  className?: string;
  labelClassName?: string;
  labelTextClassName?: string;
  helperClassName?: string;
  helperTextClassName?: string;
  errorClassName?: string;
  errorTextClassName?: string;
}

export interface FormItemProps extends FormItemFrameProps {
  error?: { message?: string; type?: string };
  size?: 'sm' | 'md' | 'lg';
  children?: ReactNode;
}

/** Renders a form control with its label, help text and error. */
export function FormItem({ error, invalid = error !== undefined, size = 'lg', ...props }: FormItemProps) {
  // `FormCard` already adds a gap between its fields.
  const labelClassName = cn(useIsInFormCard() && 'mt-0', props.labelClassName);
  return (
    <FormControl
      size={size}
      isInvalid={invalid}
      isRequired={props.required}
      isDisabled={props.disabled}
      isReadOnly={props.readOnly}
      className={props.className}
    >
      {props.label ? (
        <FormControlLabel className={labelClassName}>
          <FormControlLabelText className={props.labelTextClassName}>{props.label}</FormControlLabelText>
        </FormControlLabel>
      ) : null}
      {props.children}
      {props.help ? (
        <FormControlHelper className={props.helperClassName}>
          <FormControlHelperText className={props.helperTextClassName}>{props.help}</FormControlHelperText>
        </FormControlHelper>
      ) : null}
      {error ? (
        <FormControlError className={props.errorClassName}>
          <FormControlErrorText className={props.errorTextClassName}>{error.message}</FormControlErrorText>
        </FormControlError>
      ) : null}
    </FormControl>
  );
}

/** Splits the props of a form item into those for `FormItem` and those for the control. */
export function splitFrameProps<Props extends FormItemFrameProps>(props: Props) {
  const { label, help, invalid, required, disabled, readOnly, className, ...others } = props;
  const { labelClassName, labelTextClassName, helperClassName, helperTextClassName, ...rest } = others;
  const { errorClassName, errorTextClassName, ...control } = rest;
  const states = { invalid, required, disabled, readOnly };
  const classes = { className, labelClassName, labelTextClassName, helperClassName, helperTextClassName };
  return { frame: { label, help, ...states, ...classes, errorClassName, errorTextClassName }, control };
}
