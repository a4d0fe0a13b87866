/** The server's record of a display template. */
export interface TemplateResource {
  template_id: string;
  name: string;
  /** Width of the stored canvas, in pixels. Portrait templates are shown with width and height swapped. */
  pixel_width?: number;
  pixel_height?: number;
  /** `portrait`; every other value is landscape. */
  orientation?: string;
  preview_url?: string;
  preview_thumbnail_url?: string;
}

export const getTemplateListItemId = ({ template_id }: TemplateResource): string => template_id;

/** Returns the size in the template's orientation, or undefined when its size is unknown. */
export function getShownTemplateSize(
  template: TemplateResource,
): { width: number; height: number } | undefined {
  const { pixel_width: width, pixel_height: height, orientation } = template;
  if (!width || !height) return undefined;
  return orientation === 'portrait' ? { width: height, height: width } : { width, height };
}
