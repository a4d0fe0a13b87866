import type { ComponentType } from 'react';
import type { ColorValue } from 'react-native';
import { useResolveClassNames } from 'uniwind';

/** What a drawing given as `as` receives: every vector picture and every icon component takes these. */
export type DrawingProps = { width?: number; height?: number; size?: number; color?: ColorValue };

export type KitIconProps = {
  as?: ComponentType<DrawingProps>;
  /** The edge in pixels, or a size name of the family that the icon belongs to. */
  size?: number | string;
  width?: number;
  height?: number;
  color?: ColorValue;
  className?: string;
};

/** The sizes of an icon in or under a field. */
export const fieldIconSizes = {
  '2xs': 'size-3',
  xs: 'size-3.5',
  sm: 'size-4',
  md: 'size-[18px]',
  lg: 'size-5',
  xl: 'size-6',
} as const;

type SizeProps<Name> = { size?: number | Name; width?: number; height?: number };

/** The name of an icon's size: its own or its family's, and none when the size is given in pixels. */
export function sizeNameOf<Name extends string>({ size, width, height }: SizeProps<Name>, family: Name) {
  if (typeof size === 'string') return size;
  return (size ?? width ?? height) === undefined ? family : undefined;
}

/** Draws `as` in the colour and size that the classes name; a size in pixels comes before the classes. */
export function KitIcon({ as: Drawing, size, width, height, color, className = '' }: KitIconProps) {
  const style = useResolveClassNames(className);
  if (!Drawing) return null;
  const edge = typeof size === 'number' ? size : undefined;
  const drawnWidth = edge ?? width ?? toPixels(style.width) ?? height;
  const drawnHeight = edge ?? height ?? toPixels(style.height) ?? width;
  return (
    <Drawing
      width={drawnWidth}
      height={drawnHeight}
      size={drawnWidth}
      color={color ?? (style.color as ColorValue | undefined)}
    />
  );
}

// The browser reports lengths as text ("18px"), the phone as numbers.
function toPixels(length: unknown) {
  const pixels = Number.parseFloat(String(length));
  return Number.isNaN(pixels) ? undefined : pixels;
}
