import type { ComponentProps } from 'react';
import { Switch as NativeSwitch } from 'react-native';
import { tv } from './tv';

const switchStyle = tv({
  // In a browser, the switch consists of a track, a thumb and a transparent checkbox, all too small for a finger. These
  // classes make it as large as on a phone.
  base: [
    'web:h-8! web:w-13! web:p-1.5 web:*:rounded-full! web:*:first:h-full!',
    'web:*:nth-2:scale-140 web:*:nth-2:shadow-sm!',
  ],
  variants: {
    size: { sm: 'scale-75', md: '', lg: 'scale-125' },
    isDisabled: { true: 'opacity-40' },
    isInvalid: { true: 'rounded-xl border-2 border-error-700 web:p-1' },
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
  'aria-label': label,
  ...props
}: SwitchProps) {
  // Missing in the types: Uniwind supports `className` here, and in a browser the thumb of an active switch has a
  // separate color.
  const untyped: object = {
    className: switchStyle({ size, isDisabled: disabled, isInvalid, class: className }),
    activeThumbColor: thumbColor,
  };
  return (
    <NativeSwitch
      {...untyped}
      // On phones, Switch reads its label only from this prop.
      accessibilityLabel={label}
      {...props}
      disabled={disabled}
      trackColor={{ ...trackColors, ...trackColor }}
      thumbColor={thumbColor}
    />
  );
}
