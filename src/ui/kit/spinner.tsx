import type { ComponentProps } from 'react';
import { ActivityIndicator } from 'react-native';
import { useResolveClassNames } from 'uniwind';
import { useColor } from './theme';

export type SpinnerProps = ComponentProps<typeof ActivityIndicator>;

/** The platform's activity indicator; a text-colour class colours it like `color` does. */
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
      // The phone's indicator knows its label by this name only.
      accessibilityLabel={label}
      {...props}
      role="progressbar"
      focusable={focusable}
      className={className}
      color={color ?? classColor ?? themeColor}
    />
  );
}
