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
