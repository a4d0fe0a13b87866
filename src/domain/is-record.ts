import { isObject } from './is-object';

/** Returns false for arrays. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  isObject(value) && !Array.isArray(value);
