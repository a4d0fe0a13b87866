import { type ComponentProps, createContext, useContext } from 'react';
import { Text as NativeText, Pressable, View } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import {
  type ButtonAction,
  type ButtonSize,
  type ButtonVariant,
  buttonGroupStyle,
  buttonIconStyle,
  buttonStyle,
  buttonTextStyle,
} from './button-style';
import { interactionOf } from './interaction';
import { hasOwnSize, KitIcon, type KitIconProps } from './kit-icon';
import { Spinner, type SpinnerProps } from './spinner';
import { cn } from './tv';

type ButtonLook = { variant: ButtonVariant; action: ButtonAction; size: ButtonSize };
type ButtonState = { hovered?: boolean; pressed?: boolean; isDisabled?: boolean };

const ButtonContext = createContext<ButtonLook & ButtonState>({
  variant: 'solid',
  action: 'primary',
  size: 'md',
});
ButtonContext.displayName = 'BUTTON';

export type ButtonProps = Omit<ComponentProps<typeof Pressable>, 'children'> &
  Partial<ButtonLook> & { isDisabled?: boolean; children?: React.ReactNode };

export function Button({
  variant = 'solid',
  action = 'primary',
  size = 'md',
  isDisabled = false,
  disabled,
  className,
  children,
  ...props
}: ButtonProps) {
  const off = isDisabled || Boolean(disabled);
  const classes = buttonStyle({ variant, action, size, isDisabled: off, class: className });
  return (
    <Pressable
      role="button"
      {...props}
      disabled={off}
      aria-disabled={off}
      className={hasOwnGround(className) ? withoutStateGrounds(classes) : classes}
    >
      {(state) => (
        <ButtonContext value={{ variant, action, size, isDisabled: off, ...interactionOf(state) }}>
          {children}
        </ButtonContext>
      )}
    </Pressable>
  );
}

const hasOwnGround = (className = '') => /(^|\s)!?bg-/.test(className);

// A button on a ground of the caller's must not flash in its action's colour when touched.
const withoutStateGrounds = (classes?: string) =>
  cn(classes?.replace(/(hover|active):bg-\S+/g, ''), 'active:opacity-80');

type PartProps = Partial<ButtonLook>;

export type ButtonTextProps = ComponentProps<typeof NativeText> & PartProps;

export function ButtonText({ variant, action, size, className, ...props }: ButtonTextProps) {
  const button = useContext(ButtonContext);
  const look = {
    variant: variant ?? button.variant,
    action: action ?? button.action,
    size: size ?? button.size,
    hovered: button.hovered,
    pressed: button.pressed,
  };
  return <NativeText {...props} className={buttonTextStyle({ ...look, class: className })} />;
}

export type ButtonIconProps = KitIconProps & { size?: number | ButtonSize };

export function ButtonIcon({ size, className, ...props }: ButtonIconProps) {
  const { size: buttonSize, ...look } = useContext(ButtonContext);
  const sizeName = typeof size === 'string' ? size : buttonSize;
  const sizeClass = hasOwnSize({ size, ...props }) ? undefined : sizeName;
  return (
    <KitIcon
      {...props}
      size={size}
      className={buttonIconStyle({ ...look, size: sizeClass, class: className })}
    />
  );
}

/** A turning indicator beside or in place of the label while the button's work runs. */
export const ButtonSpinner = (props: SpinnerProps) => {
  const { variant, action } = useContext(ButtonContext);
  const onColor = variant === 'solid' && action !== 'default';
  return <Spinner size="small" className={onColor ? 'text-typography-0' : undefined} {...props} />;
};

export type ButtonGroupProps = ComponentProps<typeof View> & VariantProps<typeof buttonGroupStyle>;

export const ButtonGroup = ({ space, isAttached, flexDirection, className, ...props }: ButtonGroupProps) => (
  <View {...props} className={buttonGroupStyle({ space, isAttached, flexDirection, class: className })} />
);
