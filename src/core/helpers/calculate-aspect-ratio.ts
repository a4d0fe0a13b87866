interface DisplaySize {
  width: number;
  height: number;
  orientation?: string;
}

/** How wide a display is for its height as it hangs; 0 when a side is unknown. */
export function calculateAspectRatio({ width, height, orientation }: DisplaySize): number {
  if (!width || !height) return 0;
  const ratio = orientation === 'portrait' ? height / width : width / height;
  return Math.round(ratio * 10000) / 10000;
}
