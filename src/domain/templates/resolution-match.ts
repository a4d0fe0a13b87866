import type { TemplateResource } from './template-resource';

interface Resolution {
  width: number;
  height: number;
}

/** Whether a template fills a screen of this many pixels, upright or across. */
export function isResolutionMatch(template: TemplateResource, { width, height }: Resolution): boolean {
  const { pixel_width: pixelWidth, pixel_height: pixelHeight } = template;
  if (!pixelWidth || !pixelHeight) return false;
  return (pixelWidth === width && pixelHeight === height) || (pixelWidth === height && pixelHeight === width);
}

/** Without a resolution every template may fit. */
export const filterTemplatesByResolution = (
  templates: readonly TemplateResource[],
  resolution?: Resolution | null,
): readonly TemplateResource[] =>
  resolution ? templates.filter((template) => isResolutionMatch(template, resolution)) : templates;
