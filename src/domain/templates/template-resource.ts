/** The server's record of a display template. */
export interface TemplateResource {
  template_id: string;
  name: string;
  /** The canvas as stored: a portrait template is shown with the two numbers swapped. */
  pixel_width?: number;
  pixel_height?: number;
  /** `portrait`; anything else is landscape. */
  orientation?: string;
  preview_url?: string;
  preview_thumbnail_url?: string;
}

export const getTemplateListItemId = ({ template_id }: TemplateResource): string => template_id;

/** How large a template is shown, if it says so. */
export function getShownTemplateSize(
  template: TemplateResource,
): { width: number; height: number } | undefined {
  const { pixel_width: width, pixel_height: height, orientation } = template;
  if (!width || !height) return undefined;
  return orientation === 'portrait' ? { width: height, height: width } : { width, height };
}
