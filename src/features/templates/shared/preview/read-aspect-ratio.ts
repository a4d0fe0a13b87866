/** Parses the route parameter `aspectRatio`. Ignores any text after the number. */
export function readAspectRatio(text?: string): number | undefined {
  const ratio = Number.parseFloat(text ?? '');
  return ratio > 0 ? ratio : undefined;
}
