import type { ComponentProps } from 'react';
import { type ColorValue, Text } from 'react-native';
import { cn } from '../kit/tv';

/** Classes for the color of an icon. */
export const BASE_ACTION_VARIANTS = {
  normal: 'text-gray-900',
  primary: 'text-primary-normal',
  secondary: 'text-gray-700',
  success: 'text-success-normal',
  info: 'text-info-500',
  warning: 'text-warning-normal',
  error: 'text-error-normal',
  disabled: 'text-typography-disabled',
  auxiliary: 'text-gray-500',
  white: 'text-typography-white',
} as const;

/** Width and height of an icon in pixels. */
export const BASE_SIZE_VALUES = { xs: 12, sm: 16, md: 20, lg: 22, xl: 24, '2xl': 32 } as const;

/** `BASE_SIZE_VALUES` as classes. A text size in the caller's `className` overrides them. */
export const BASE_SIZE_VARIANTS = {
  xs: 'text-[12px]',
  sm: 'text-[16px]',
  md: 'text-[20px]',
  lg: 'text-[22px]',
  xl: 'text-[24px]',
  '2xl': 'text-[32px]',
} as const;

export type IconAction = keyof typeof BASE_ACTION_VARIANTS;
export type IconSize = keyof typeof BASE_SIZE_VALUES;

/** The font with all icons, loaded during the splash screen. */
const FONT_FAMILY = 'MyIcon';

/** Code point of each icon in the font. */
type IconSet<Name extends string> = Readonly<Record<Name, number>>;

export type IconProps<Name extends string = string> = {
  name: Name;
  size?: IconSize | number;
  action?: IconAction;
  color?: ColorValue;
  className?: string;
} & Pick<ComponentProps<typeof Text>, 'style' | 'testID' | 'accessibilityLabel'>;

export function createVectorIcon<Name extends string>(
  iconSet: IconSet<Name>,
  options: { displayName: string },
) {
  // biome-ignore lint/correctness/noComponentHookFactories: called once per icon set, when its module loads.
  const VectorIcon = (props: IconProps<Name>) => <Glyph iconSet={iconSet} {...props} />;
  return Object.assign(VectorIcon, options);
}

type GlyphProps<Name extends string> = IconProps<Name> & { iconSet: IconSet<Name> };

function Glyph<Name extends string>({
  iconSet,
  name,
  size = 'lg',
  action = 'normal',
  color,
  className,
  style,
  ...props
}: GlyphProps<Name>) {
  const classes = cn(
    typeof size === 'string' && BASE_SIZE_VARIANTS[size],
    BASE_ACTION_VARIANTS[action],
    className,
    // With the font's own line height, the icon would be taller than wide.
    'leading-none',
  );
  return (
    <Text
      allowFontScaling={false}
      selectable={false}
      {...spokenAs(props.accessibilityLabel)}
      {...props}
      className={classes}
      style={[
        typeof size === 'number' && { fontSize: size, lineHeight: size },
        color != null && { color },
        style,
        { fontFamily: FONT_FAMILY },
      ]}
    >
      {String.fromCodePoint(iconSet[name])}
    </Text>
  );
}

// Without a label, a screen reader would read the glyph as an unknown character.
const spokenAs = (label?: string) => (label ? ({ role: 'img' } as const) : { 'aria-hidden': true });
