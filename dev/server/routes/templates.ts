/*
 * Serves the own templates in `world.templates` and the public ones in `world.publicTemplates`.
 * Both kinds can be read and duplicated, but renaming, deleting and applying need an own one. A
 * duplicate joins the own list, so a public template can be changed by way of its copy. Applying
 * starts a delivery of the preview picture to each named device.
 */
import type { TemplateResource } from '../../../src/domain/templates/template-resource.ts';
import { listOf, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { pageOf, queryPage } from '../search.ts';
import type { World } from '../world.ts';
import { findDevice } from './devices.ts';

export function findTemplate(world: World, id?: string): TemplateResource {
  // Own templates come first, so they win if an id is in both lists.
  const template = [...world.templates, ...world.publicTemplates].find((one) => one.template_id === id);
  if (!template) throw new Refusal(404, 'template.not_found');
  return template;
}

/**
 * Tells a public template (403) from an unknown one (404). `includes` compares by identity, which
 * works because `findTemplate` returns the stored object and not a copy.
 */
function findOwnTemplate(world: World, id?: string): TemplateResource {
  const template = findTemplate(world, id);
  if (!world.templates.includes(template)) throw new Refusal(403, 'common.forbidden');
  return template;
}

function deleteTemplates(world: World, ids: string[]) {
  const canGo = (id: string) =>
    world.templates.some((one) => one.template_id === id) && !world.undeletable.has(id);
  // Both lists are computed before `world.templates` is replaced. `canGo` reads that list, so it
  // would refuse the ids just deleted if asked later.
  const gone = ids.filter(canGo);
  const refused = ids.filter((id) => !canGo(id));
  world.templates = world.templates.filter(({ template_id }) => !gone.includes(template_id));
  return {
    message: '',
    errors: refused.map((value) => ({ field: 'template_ids', value, message: 'template.not_found' })),
    results: { total: ids.length, success: gone.length, failed: refused.length },
  };
}

export const templateRoutes: Route[] = [
  {
    method: 'GET',
    path: '/templates',
    paged: true,
    answer: ({ world, query }) => pageOf(world.templates, queryPage(query)),
  },
  {
    method: 'GET',
    path: '/template-categories/1',
    paged: true,
    answer: ({ world, query }) => pageOf(world.publicTemplates, queryPage(query)),
  },
  {
    method: 'DELETE',
    path: '/templates/batch',
    body: { template_ids: listOf(text) },
    answer: ({ world, body }) => deleteTemplates(world, body.template_ids),
  },
  {
    method: 'GET',
    path: '/templates/:id',
    answer: ({ world, params: [id] }) => findTemplate(world, id),
  },
  {
    method: 'PUT',
    path: '/templates/:id',
    body: { name: text },
    answer: ({ world, params: [id], body }) => Object.assign(findOwnTemplate(world, id), body),
  },
  {
    method: 'DELETE',
    path: '/templates/:id',
    answer: ({ world, params: [id] }) => deleteTemplates(world, [findOwnTemplate(world, id).template_id]),
  },
  {
    method: 'POST',
    path: '/templates/:id/duplicate',
    body: { name: text },
    answer: ({ world, params: [id], body }) => {
      // The new id and name come after the spread, so they replace those of the source.
      const copy = { ...findTemplate(world, id), template_id: String(Date.now()), name: body.name };
      world.templates.unshift(copy);
      return copy;
    },
  },
  {
    method: 'PUT',
    path: '/templates/:id/apply',
    body: { device_ids: listOf(text) },
    answer: ({ world, params: [id], body }) => {
      // Resolved before the loop, so an unknown or public template fails before any delivery
      // starts.
      const picture = findOwnTemplate(world, id).preview_url ?? '';
      for (const deviceId of body.device_ids) world.deliveries.start(findDevice(world, deviceId), picture);
      return {};
    },
  },
];
