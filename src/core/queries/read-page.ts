import { isRecord } from '@/domain/is-record';
import { buildInvalidResponseError } from '../http/invalid-response-error';

/**
 * A page as the server has sent it, without rows that are none. Fails at an answer that is no page: an empty list would
 * tell the user that everything is gone.
 */
export function readPage<Page extends { data?: unknown[] | null }>(page: Page, status: number): Page {
  const rows = isRecord(page) ? (page.data ?? []) : undefined;
  if (!Array.isArray(rows)) throw buildInvalidResponseError(status);
  return { ...page, data: rows.filter(isRecord) };
}
