import { isRecord } from '@/domain/is-record';
import { buildInvalidResponseError } from '../http/invalid-response-error';

/** Removes null rows. Throws when the response isn't a page, because the list would otherwise seem empty. */
export function readPage<Page extends { data?: unknown[] | null }>(page: Page, status: number): Page {
  const rows = isRecord(page) ? (page.data ?? []) : undefined;
  if (!Array.isArray(rows)) throw buildInvalidResponseError(status);
  return { ...page, data: rows.filter((row) => row != null) };
}
