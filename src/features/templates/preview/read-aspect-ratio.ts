/** A picture's shape that was sent along with the link; whatever follows the number is of no interest. */
export function readAspectRatio(text?: string): number | undefined {
  const ratio = Number.parseFloat(text ?? '');
  return ratio > 0 ? ratio : undefined;
}
