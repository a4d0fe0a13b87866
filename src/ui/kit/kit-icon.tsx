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

/** True when the icon's size is given in pixels, so that no size class may apply. */
export const hasOwnSize = ({ size, width, height }: Pick<KitIconProps, 'size' | 'width' | 'height'>) =>
  typeof size === 'number' || (size === undefined && (width !== undefined || height !== undefined));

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
