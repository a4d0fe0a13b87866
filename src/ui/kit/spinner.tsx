import type { ComponentProps } from 'react';
import { ActivityIndicator } from 'react-native';
import { useResolveClassNames } from 'uniwind';
import { useColor } from './theme';

export type SpinnerProps = ComponentProps<typeof ActivityIndicator>;

/** A text color in `className` has the same effect as `color`. */
export function Spinner({
  className = '',
  color,
  focusable = false,
  'aria-label': label = 'loading',
  ...props
}: SpinnerProps) {
  const classColor = useResolveClassNames(className).color;
  const themeColor = useColor('primary.500');
  return (
    <ActivityIndicator
      // On phones, ActivityIndicator reads its label only from this prop.
      accessibilityLabel={label}
      {...props}
      role="progressbar"
      focusable={focusable}
      className={className}
      color={color ?? classColor ?? themeColor}
    />
  );
}
