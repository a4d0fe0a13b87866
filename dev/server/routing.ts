import type { IncomingHttpHeaders } from 'node:http';
import { checkShape, count, invalidRequest, type Shape } from './refusal.ts';
import type { World } from './world.ts';

export interface Call {
  params: string[];
  query: URLSearchParams;
  // biome-ignore lint/suspicious/noExplicitAny: the shape of a body is checked before a route reads it
  body: any;
  headers: IncomingHttpHeaders;
  userId: string;
  world: World;
}

export interface Route {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** Segments that start with ":" are passed as `params`, in order. */
  path: string;
  /** Needs no token. */
  open?: true;
  /** A route without a shape accepts no body. */
  body?: Shape;
  /** Requires the query parameters `page` and `limit`. No route accepts any other query parameter. */
  paged?: true;
  answer: (call: Call) => unknown;
}

function matchPath(pattern: string, path: string): string[] | undefined {
  const expected = pattern.split('/');
  const actual = path.split('/');
  if (expected.length !== actual.length) return undefined;
  const params: string[] = [];
  for (const [index, segment] of expected.entries()) {
    const value = actual[index] ?? '';
    if (segment.startsWith(':')) params.push(decodeURIComponent(value));
    else if (segment !== value) return undefined;
  }
  return params;
}

/** Fixed paths take precedence over paths with parameters: "search" in "/devices/search" isn't a device id. */
export function findRoute(routes: Route[], method: string, path: string): { route: Route; params: string[] } {
  const matches = routes.flatMap((route) => {
    const params = matchPath(route.path, path);
    return params ? [{ route, params }] : [];
  });
  const fewest = Math.min(...matches.map(({ params }) => params.length));
  const closest = matches.filter(({ params }) => params.length === fewest);
  const match = closest.find(({ route }) => route.method === method);
  if (match) return match;
  const allowed = closest.map(({ route }) => route.method).join(', ');
  throw invalidRequest(
    allowed ? `${path} takes ${allowed}, not ${method}` : `no such path: ${method} ${path}`,
  );
}

export function checkCall(route: Route, query: URLSearchParams, body: unknown): void {
  const place = `${route.method} ${route.path}`;
  if (route.body) checkShape(`${place}: body`, body, route.body);
  else if (body !== undefined) throw invalidRequest(`${place} takes no body`);
  const given = Object.fromEntries([...query].map(([name, value]) => [name, Number(value)]));
  checkShape(`${place}: query`, given, route.paged ? { page: count, limit: count } : {});
}
