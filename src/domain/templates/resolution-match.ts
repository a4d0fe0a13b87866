import type { TemplateResource } from './template-resource';

interface Resolution {
  width: number;
  height: number;
}

/** Ignores the orientation: width and height may be swapped. */
export function isResolutionMatch(template: TemplateResource, { width, height }: Resolution): boolean {
  const { pixel_width: pixelWidth, pixel_height: pixelHeight } = template;
  if (!pixelWidth || !pixelHeight) return false;
  return (pixelWidth === width && pixelHeight === height) || (pixelWidth === height && pixelHeight === width);
}

/** Returns all templates when the resolution is unknown. */
export const filterTemplatesByResolution = (
  templates: readonly TemplateResource[],
  resolution?: Resolution | null,
): readonly TemplateResource[] =>
  resolution ? templates.filter((template) => isResolutionMatch(template, resolution)) : templates;
