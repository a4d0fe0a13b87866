/** `diagonal` is in inches. Returns 0 when a value is missing or invalid. */
export function calculatePPI(width: number, height: number, diagonal: number): number {
  if (!width || !height || !diagonal || diagonal < 0) return 0;
  return Math.round(Math.hypot(width, height) / diagonal);
}
