import type { ElementType } from 'react';
import type { ColorValue } from 'react-native';
import { useResolveClassNames } from 'uniwind';

export type KitIconProps = {
  /** An SVG component, or an icon component with the `name` of its glyph. */
  as?: ElementType;
  name?: string;
  testID?: string;
  /** Width and height in pixels, or a size name of the surrounding component, such as a button. */
  size?: number | string;
  width?: number;
  height?: number;
  color?: ColorValue;
  className?: string;
};

export const fieldIconSizes = {
  '2xs': 'size-3',
  xs: 'size-3.5',
  sm: 'size-4',
  md: 'size-[18px]',
  lg: 'size-5',
  xl: 'size-6',
} as const;

type SizeProps<Name> = { size?: number | Name; width?: number; height?: number };

/** Returns undefined when the size is given in pixels. */
export function sizeNameOf<Name extends string>({ size, width, height }: SizeProps<Name>, defaultName: Name) {
  if (typeof size === 'string') return size;
  return (size ?? width ?? height) === undefined ? defaultName : undefined;
}

/** Renders `as` with the color and size of `className`. A size in pixels takes precedence. */
export function KitIcon({ as: Drawing, size, width, height, color, className = '', ...props }: KitIconProps) {
  const style = useResolveClassNames(className);
  if (!Drawing) return null;
  const edge = typeof size === 'number' ? size : undefined;
  const drawnWidth = edge ?? width ?? toPixels(style.width) ?? height;
  const drawnHeight = edge ?? height ?? toPixels(style.height) ?? width;
  return (
    <Drawing
      {...props}
      width={drawnWidth}
      height={drawnHeight}
      size={drawnWidth}
      color={color ?? (style.color as ColorValue | undefined)}
    />
  );
}

// Browsers return lengths as text ("18px"), phones return numbers.
function toPixels(length: unknown) {
  const pixels = Number.parseFloat(String(length));
  return Number.isNaN(pixels) ? undefined : pixels;
}
