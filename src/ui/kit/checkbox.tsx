import { type ComponentProps, createContext, type ReactNode, useContext } from 'react';
import { Text as NativeText, Pressable, View } from 'react-native';
import { useFormControlState } from './form-control-state';
import { interactionOf } from './interaction';
import { KitIcon, type KitIconProps, sizeNameOf } from './kit-icon';
import { tv } from './tv';

type CheckboxSize = 'sm' | 'md' | 'lg';

type CheckboxScope = {
  size: CheckboxSize;
  checked?: boolean;
  hovered?: boolean;
  pressed?: boolean;
  disabled?: boolean;
  invalid?: boolean;
};

const CheckboxContext = createContext<CheckboxScope>({ size: 'md' });
CheckboxContext.displayName = 'CHECKBOX';

const rootStyle = tv({
  base: 'flex-row items-center justify-start',
  variants: { size: { sm: 'gap-1.5', md: 'gap-2', lg: 'gap-2' } },
});

export type CheckboxProps = Omit<ComponentProps<typeof Pressable>, 'children' | 'onPress'> & {
  size?: CheckboxSize;
  /** Has no effect. */
  value?: string;
  isChecked?: boolean;
  onChange?: (checked: boolean) => void;
  isDisabled?: boolean;
  isInvalid?: boolean;
  children?: ReactNode;
};

/** A press only calls `onChange` with the opposite value. The caller has to update `isChecked`. */
export function Checkbox({
  size = 'md',
  value: _value,
  isChecked = false,
  onChange,
  isDisabled,
  isInvalid,
  className,
  children,
  ...props
}: CheckboxProps) {
  const { isDisabled: disabled = false, isInvalid: invalid } = useFormControlState({ isDisabled, isInvalid });
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChecked}
      hitSlop={14}
      {...props}
      disabled={disabled}
      aria-disabled={disabled}
      onPress={() => onChange?.(!isChecked)}
      className={rootStyle({ size, class: className })}
    >
      {(state) => (
        <CheckboxContext value={{ size, checked: isChecked, disabled, invalid, ...interactionOf(state) }}>
          {children}
        </CheckboxContext>
      )}
    </Pressable>
  );
}

// Later rows override earlier ones: an invalid box always has a red border, a disabled one ignores the pointer.
const indicatorStyle = tv({
  base: 'items-center justify-center rounded-sm border-outline-400 bg-transparent',
  variants: {
    size: { sm: 'size-4 border-2', md: 'size-5 border-2', lg: 'size-6 border-3' },
    checked: { true: 'border-primary-600 bg-primary-600' },
    hovered: { true: '' },
    pressed: { true: '' },
    disabled: { true: 'opacity-40' },
    invalid: { true: '' },
  },
  compoundVariants: [
    { hovered: true, checked: false, class: 'border-outline-500' },
    { hovered: true, checked: true, class: 'border-primary-700 bg-primary-700' },
    { pressed: true, checked: true, class: 'border-primary-800 bg-primary-800' },
    { hovered: true, checked: true, disabled: true, class: 'border-primary-600 bg-primary-600' },
    { hovered: true, checked: false, disabled: true, class: 'border-outline-400' },
    { invalid: true, class: 'border-error-700' },
  ],
});

export const CheckboxIndicator = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View {...props} className={indicatorStyle({ ...useContext(CheckboxContext), class: className })} />
);

const iconStyle = tv({
  base: 'fill-none text-typography-50',
  variants: { size: { sm: 'size-3', md: 'size-4', lg: 'size-5' } },
});

export type CheckboxIconProps = KitIconProps & { size?: number | CheckboxSize };

/** Rendered only while the checkbox is checked. */
export function CheckboxIcon({ size, className, ...props }: CheckboxIconProps) {
  const box = useContext(CheckboxContext);
  if (!box.checked) return null;
  const sizeName = sizeNameOf({ size, ...props }, box.size);
  return <KitIcon {...props} size={size} className={iconStyle({ size: sizeName, class: className })} />;
}

const labelStyle = tv({
  base: 'font-body text-typography-600',
  variants: {
    size: { sm: 'text-sm', md: 'text-base', lg: 'text-lg' },
    checked: { true: 'text-typography-900' },
    hovered: { true: 'text-typography-900' },
    pressed: { true: 'text-typography-900' },
    disabled: { true: 'opacity-40' },
  },
  compoundVariants: [{ hovered: true, disabled: true, class: 'text-typography-400' }],
});

export type CheckboxLabelProps = ComponentProps<typeof NativeText> & { size?: CheckboxSize };

export function CheckboxLabel({ size, className, ...props }: CheckboxLabelProps) {
  const { invalid: _invalid, ...box } = useContext(CheckboxContext);
  return (
    <NativeText {...props} className={labelStyle({ ...box, size: size ?? box.size, class: className })} />
  );
}

export const CheckboxGroup = (props: ComponentProps<typeof View>) => <View role="group" {...props} />;
