interface DisplaySize {
  width: number;
  height: number;
  orientation?: string;
}

/** Returns width divided by height for the mounted display, or 0 when a side is unknown. */
export function calculateAspectRatio({ width, height, orientation }: DisplaySize): number {
  if (!width || !height) return 0;
  const ratio = orientation === 'portrait' ? height / width : width / height;
  return Math.round(ratio * 10000) / 10000;
}
