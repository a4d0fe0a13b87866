import type { QrSighting } from '@/platform/qr-camera-types';

/** The screen as markers need to know it. */
export interface QrScanLayout {
  headerTop: number;
  windowWidth: number;
  windowHeight: number;
}

/** Points from the left and the top. */
export interface MarkerPosition {
  left: number;
  top: number;
}

export const MARKER_SIZE = 52;
const SIDE = 16;
const BELOW_HEADER = 64;
const ABOVE_BOTTOM = 180;

/** How far apart markers stand that have no place of their own. */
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

/** Where the marker of a code goes: on the code, as far as a finger reaches it there. */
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
