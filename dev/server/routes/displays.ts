/*
 * Turns display requests for a device into calls on `world.deliveries`: a template or an uploaded
 * picture starts a delivery, and further routes cancel, retry or abolish one. Each of these looks
 * the device up with `findDevice`, so an unknown one ends in 404 before `deliveries` is called. A
 * separate route reports a product's screen resolution from the seeded models.
 */
import { invalidRequest, picture, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { SCREEN_MODELS } from '../seed/models.ts';
import type { World } from '../world.ts';
import { findDevice } from './devices.ts';
import { findTemplate } from './templates.ts';

function applyTemplate(world: World, deviceId: string, body: Record<string, string>): void {
  const template = findTemplate(world, body.template_id);
  // The app sends the absolute URL of the picture.
  if (!body.preview_url?.endsWith(template.preview_url ?? '')) {
    throw invalidRequest('the picture is not that of the template');
  }
  world.deliveries.start(findDevice(world, deviceId), template.preview_url ?? '');
}

export const displayRoutes: Route[] = [
  {
    method: 'PUT',
    path: '/devices/:id/display',
    body: { template_id: text, preview_url: text, preview_thumbnail_url: text },
    // `applyTemplate` returns nothing, so the reply falls back to an empty object.
    answer: ({ world, params: [id = ''], body }) => applyTemplate(world, id, body) ?? {},
  },
  {
    method: 'POST',
    path: '/devices/:id/image',
    body: { image: picture },
    answer: async ({ world, params: [id = ''], body }) => {
      // Arguments are evaluated from left to right, so an unknown device is refused before the
      // picture is kept.
      world.deliveries.start(findDevice(world, id), await world.uploads.keep(body.image));
      return {};
    },
  },
  {
    method: 'PUT',
    path: '/devices/:id/display/cancel',
    answer: ({ world, params: [id = ''] }) => world.deliveries.cancel(findDevice(world, id)) ?? {},
  },
  {
    method: 'POST',
    path: '/devices/:id/display/:imageId/retry',
    answer: ({ world, params: [id = '', image = ''] }) =>
      world.deliveries.retry(findDevice(world, id), image) ?? {},
  },
  {
    method: 'POST',
    path: '/devices/:id/display/:imageId/abolish',
    answer: ({ world, params: [id = '', image = ''] }) =>
      world.deliveries.abolish(findDevice(world, id), image) ?? {},
  },
  {
    method: 'GET',
    path: '/products/:id',
    answer: ({ params: [id] }) => {
      // The model name doubles as the product id, just as `addDevice` fills both from one value.
      const model = SCREEN_MODELS.find((one) => one.model === id);
      if (!model) throw new Refusal(404, 'product.not_found');
      const [width, height] = model.screen;
      return { product_id: id, display: { resolution: { width, height } } };
    },
  },
];
