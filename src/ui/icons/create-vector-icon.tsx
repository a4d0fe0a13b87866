import type { ComponentProps, ComponentType } from 'react';
import { type ColorValue, Text, type TextProps } from 'react-native';
import { withUniwind } from 'uniwind';
import { cn } from '../kit/tv';
import { unspoken } from '../kit/unspoken';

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

export type IconProps<Name extends string = string> = {
  name: Name;
  size?: IconSize | number;
  action?: IconAction;
  color?: ColorValue;
  className?: string;
} & Pick<ComponentProps<typeof Text>, 'style' | 'testID' | 'accessibilityLabel'>;

/** `size` in pixels and `color` take precedence over the classes. */
type GlyphProps<Name extends string> = Omit<IconProps<Name>, 'size' | 'action'> & { size?: number };

function createIcon<Name extends string>(
  Glyph: ComponentType<GlyphProps<Name>>,
  options: { displayName: string },
) {
  const VectorIcon = ({ size = 'lg', action = 'normal', className, ...props }: IconProps<Name>) => {
    const sizeClass = typeof size === 'string' && BASE_SIZE_VARIANTS[size];
    const colorClass = props.color == null && BASE_ACTION_VARIANTS[action];
    return (
      <Glyph
        {...spokenAs(props.accessibilityLabel)}
        {...props}
        size={typeof size === 'number' ? size : undefined}
        className={cn(sizeClass, colorClass, className)}
      />
    );
  };
  return Object.assign(VectorIcon, options);
}

// Without a label, a screen reader would read the glyph as an unknown character.
const spokenAs = (label?: string) => (label ? ({ role: 'img' } as const) : unspoken);

/** Creates icons from glyphs of the app's own font, which is loaded during the splash screen. */
export const createAppIcon = <Name extends string>(
  codePoints: Readonly<Record<Name, number>>,
  options: { displayName: string },
) =>
  createIcon<Name>(
    ({ name, size, color, className, style, ...props }) => (
      <Text
        allowFontScaling={false}
        selectable={false}
        {...props}
        // With the font's own line height, the icon would be taller than wide.
        className={`${className} leading-none`}
        style={[
          size !== undefined && { fontSize: size, lineHeight: size },
          color != null && { color },
          style,
          { fontFamily: 'MyIcon' },
        ]}
      >
        {/* The font has only those glyphs of public icon sets that the app uses. */}
        {name in codePoints ? String.fromCodePoint(codePoints[name]) : '?'}
      </Text>
    ),
    options,
  );

/** How the classes of an icon reach the component of an icon library. */
export const CSS_INTEROP_CONFIG = {
  color: { fromClassName: 'className', styleProperty: 'color' },
  size: { fromClassName: 'className', styleProperty: 'fontSize' },
  style: { fromClassName: 'className' },
} as const;

/** Has nothing to register, because `createVectorIcon` connects the classes itself. */
export const applyCssInterop = (_iconSet: unknown): void => undefined;

/** Creates icons from the component of an icon library, which draws the glyphs of its own font. */
export const createVectorIcon = <Name extends string>(
  iconSet: ComponentType<{ name: Name; size?: number; color?: ColorValue; style?: TextProps['style'] }>,
  options: { displayName: string },
) => createIcon<Name>(withUniwind(iconSet, CSS_INTEROP_CONFIG), options);
