import { Refusal } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { pageOf, queryPage } from '../search.ts';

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
    method: 'GET',
    path: '/templates/:id',
    answer: ({ world, params: [id] }) => {
      const template = [...world.templates, ...world.publicTemplates].find((one) => one.template_id === id);
      if (!template) throw new Refusal(404, 'template.not_found');
      return template;
    },
  },
];
