import type { QrSighting } from '@/platform/qr-camera-types';

export interface QrScanLayout {
  headerTop: number;
  windowWidth: number;
  windowHeight: number;
}

/** In density-independent pixels. */
export interface MarkerPosition {
  left: number;
  top: number;
}

export const MARKER_SIZE = 52;
const SIDE = 16;
const BELOW_HEADER = 64;
const ABOVE_BOTTOM = 180;

/** Distance between the markers of codes whose position is unknown. */
const FALLBACK_DISTANCE = 68;

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

const clamp = (value: number, low: number, high: number) =>
  Math.min(Math.max(value, low), Math.max(low, high));

function findCentre({
  cornerPoints = [],
  bounds,
}: Partial<QrSighting>): { x: number; y: number } | undefined {
  const corners = cornerPoints.filter(({ x, y }) => Number.isFinite(x) && Number.isFinite(y));
  if (corners.length) return { x: mean(corners.map(({ x }) => x)), y: mean(corners.map(({ y }) => y)) };
  const { origin, size } = bounds ?? {};
  if (!origin || !size || size.width <= 0 || size.height <= 0) return undefined;
  return { x: origin.x + size.width / 2, y: origin.y + size.height / 2 };
}

/** Puts the marker on its code, but never under the header or the buttons. */
export function resolveQrCandidatePosition(
  sighting: Partial<QrSighting>,
  fallbackIndex: number,
  { headerTop, windowWidth, windowHeight }: QrScanLayout,
): MarkerPosition {
  const { x, y } = findCentre(sighting) ?? {
    x: windowWidth / 2,
    y: windowHeight / 2 + fallbackIndex * FALLBACK_DISTANCE,
  };
  return {
    left: clamp(x - MARKER_SIZE / 2, SIDE, windowWidth - MARKER_SIZE - SIDE),
    top: clamp(y - MARKER_SIZE / 2, headerTop + BELOW_HEADER, windowHeight - ABOVE_BOTTOM),
  };
}
