/*
 * Creates templates by running through the kinds of pictures for one screen size, then for the
 * next. Names and texts come from the same places as those of the devices.
 */
import type { TemplateResource } from '../../../src/domain/templates/template-resource.ts';
import { picturePath } from '../pictures.ts';
import { SCREEN_MODELS } from './models.ts';
import { PLACES } from './places.ts';

/** Combines the kinds of pictures with the screen sizes. Menus are in portrait orientation. */
export function seedTemplates(firstId: number, count: number): TemplateResource[] {
  // The Wi-Fi models alone cover each screen size exactly once, so no size is repeated.
  const sizes = SCREEN_MODELS.filter(({ link }) => link === 'wifi').map(({ screen }) => screen);
  return Array.from({ length: count }, (_, index) => {
    const place = PLACES[index % PLACES.length] ?? PLACES[0];
    // The size changes after every 7 templates: indexes 0 to 6 are 400 × 300, index 7 starts 800 ×
    // 480.
    const [width, height] = sizes[Math.floor(index / PLACES.length) % sizes.length] ?? [400, 300];
    const [name = '', onScreen = ''] = place?.names[index % place.names.length] ?? [];
    const portrait = place?.picture === 'menu';
    // Only the preview is turned. `pixel_width` and `pixel_height` stay those of the unrotated
    // screen, e.g. 800 × 480 with a preview of 480 × 800.
    const [shownWidth, shownHeight] = portrait ? [height, width] : [width, height];
    const preview = picturePath(place?.picture ?? 'price', shownWidth, shownHeight, onScreen);
    return {
      template_id: String(firstId + index),
      name,
      pixel_width: width,
      pixel_height: height,
      orientation: portrait ? 'portrait' : 'landscape',
      preview_url: preview,
      preview_thumbnail_url: preview,
    };
  });
}
