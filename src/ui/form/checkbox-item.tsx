import { memo, type ReactNode } from 'react';
import { type FieldPath, type FieldValues, useController } from 'react-hook-form';
import { useHaptic } from '../feedback/use-haptic';
import { FeatherIcon } from '../icons/feather-icon';
import {
  Checkbox,
  CheckboxIcon,
  CheckboxIndicator,
  CheckboxLabel,
  type CheckboxProps,
} from '../kit/checkbox';
import type { FieldBinding } from './form-field';

interface CheckboxItemProps<Values extends FieldValues, Name extends FieldPath<Values>>
  extends FieldBinding<Values, Name> {
  label?: string;
  /** Replaces `label`. */
  renderLabel?: () => ReactNode;
  size?: CheckboxProps['size'];
  disabled?: boolean;
  onValueChange?: (checked: boolean) => void;
  testID?: string;
  className?: string;
  labelClassName?: string;
}

function CheckboxItemControl<Values extends FieldValues, Name extends FieldPath<Values>>({
  control,
  name,
  rules,
  label,
  renderLabel,
  size = 'md',
  disabled,
  onValueChange,
  testID,
  className,
  labelClassName,
}: CheckboxItemProps<Values, Name>) {
  const { field } = useController({ control, name, rules });
  const { buttonPress } = useHaptic();

  const change = (checked: boolean) => {
    buttonPress();
    field.onChange(checked);
    onValueChange?.(checked);
  };
  return (
    <Checkbox
      size={size}
      value={name}
      isChecked={Boolean(field.value)}
      isDisabled={disabled}
      className={className}
      onChange={change}
    >
      <CheckboxIndicator testID={testID}>
        <CheckboxIcon as={FeatherIcon} name="check" />
      </CheckboxIndicator>
      {renderLabel ? renderLabel() : <CheckboxLabel className={labelClassName}>{label}</CheckboxLabel>}
    </Checkbox>
  );
}

export const CheckboxItem = memo(CheckboxItemControl) as typeof CheckboxItemControl;
