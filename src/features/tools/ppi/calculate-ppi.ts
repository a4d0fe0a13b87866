/** Pixels per inch of a display, or 0 as long as something is missing. */
export function calculatePPI(width: number, height: number, diagonal: number): number {
  if (!width || !height || !diagonal || diagonal < 0) return 0;
  return Math.round(Math.hypot(width, height) / diagonal);
}
