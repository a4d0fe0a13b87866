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
import { KitIcon, type KitIconProps, sizeNameOf } from './kit-icon';
import { Spinner, type SpinnerProps } from './spinner';
import { cn } from './tv';
import { unspoken } from './unspoken';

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
  const look = buttonStyle({ variant, action, size, isDisabled: off });
  return (
    <Pressable
      role="button"
      {...props}
      disabled={off}
      aria-disabled={off}
      className={cn(hasCustomBackground(className) ? withoutStateBackgrounds(look) : look, className)}
    >
      {(state) => (
        <ButtonContext value={{ variant, action, size, isDisabled: off, ...interactionOf(state) }}>
          {children}
        </ButtonContext>
      )}
    </Pressable>
  );
}

const hasCustomBackground = (className = '') => /(^|\s)!?bg-/.test(className);

// The hover and pressed colors of the action don't match a custom background.
const withoutStateBackgrounds = (look = '') =>
  `${look.replace(/(hover|active):bg-\S+/g, '')} active:opacity-80`;

type PartProps = Partial<ButtonLook>;

/** Returns look and state of the surrounding button. The part's own props take precedence. */
function useButtonLook({ variant, action, size }: PartProps) {
  const button = useContext(ButtonContext);
  return {
    ...button,
    variant: variant ?? button.variant,
    action: action ?? button.action,
    size: size ?? button.size,
  };
}

export type ButtonTextProps = ComponentProps<typeof NativeText> & PartProps;

export function ButtonText({ variant, action, size, className, ...props }: ButtonTextProps) {
  const { isDisabled: _isDisabled, ...look } = useButtonLook({ variant, action, size });
  return <NativeText {...props} className={buttonTextStyle({ ...look, class: className })} />;
}

export type ButtonIconProps = KitIconProps & Omit<PartProps, 'size'> & { size?: number | ButtonSize };

export function ButtonIcon({ variant, action, size, className, ...props }: ButtonIconProps) {
  const look = useButtonLook({ variant, action });
  const sizeName = sizeNameOf({ size, ...props }, look.size);
  return (
    <KitIcon
      {...props}
      size={size}
      className={buttonIconStyle({ ...look, size: sizeName, class: className })}
    />
  );
}

/** Hidden from screen readers, because the button itself is marked as busy. */
export const ButtonSpinner = (props: SpinnerProps) => {
  const { variant, action } = useContext(ButtonContext);
  const onColor = variant === 'solid' && action !== 'default';
  return (
    <Spinner {...unspoken} size="small" className={onColor ? 'text-typography-0' : undefined} {...props} />
  );
};

export type ButtonGroupProps = ComponentProps<typeof View> & VariantProps<typeof buttonGroupStyle>;

export const ButtonGroup = ({ space, isAttached, flexDirection, className, ...props }: ButtonGroupProps) => (
  <View {...props} className={buttonGroupStyle({ space, isAttached, flexDirection, class: className })} />
);
