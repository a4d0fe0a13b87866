import type { ComponentProps } from 'react';
import { Switch as NativeSwitch } from 'react-native';
import { tv } from './tv';

const switchStyle = tv({
  variants: {
    size: { sm: 'scale-75', md: '', lg: 'scale-125' },
    isDisabled: { true: 'opacity-40' },
    isInvalid: { true: 'rounded-xl border-2 border-error-700' },
  },
});

const trackColors = { false: '#E5E6EB', true: '#10813E' };

export type SwitchProps = Omit<ComponentProps<typeof NativeSwitch>, 'className'> & {
  size?: 'sm' | 'md' | 'lg';
  isDisabled?: boolean;
  isInvalid?: boolean;
  className?: string;
};

export function Switch({
  size = 'md',
  isDisabled,
  disabled = isDisabled,
  isInvalid,
  trackColor,
  thumbColor = '#FFFFFF',
  className,
  ...props
}: SwitchProps) {
  // The types know neither of these: the styling layer does apply classes here, and in the browser the
  // thumb has a colour of its own while on.
  const untyped: object = {
    className: switchStyle({ size, isDisabled: disabled, isInvalid, class: className }),
    activeThumbColor: thumbColor,
  };
  return (
    <NativeSwitch
      {...untyped}
      {...props}
      disabled={disabled}
      trackColor={{ ...trackColors, ...trackColor }}
      thumbColor={thumbColor}
    />
  );
}
