import { isDeepEqual } from '@/core/helpers/is-deep-equal';

type RouteParams = Record<string, string | string[] | undefined>;

export interface RouteChangeLogData extends Record<string, unknown> {
  /** Path with placeholders instead of ids. */
  to: string;
  params?: RouteParams;
}

export function buildRouteChangeLogData(to: string, params: RouteParams = {}): RouteChangeLogData {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  return given.length ? { to, params: Object.fromEntries(given) } : { to };
}

export function isSameRouteChangeLogData(
  previous: RouteChangeLogData | undefined,
  next: RouteChangeLogData,
): boolean {
  return previous?.to === next.to && isDeepEqual(previous.params ?? {}, next.params ?? {});
}
