/** `page` counts from 1. `total` is the number of rows on all pages. */
interface PagePagination {
  page: number;
  limit: number;
  total: number;
}

export interface PageResponse<Row> {
  /** May be missing on an empty page. */
  data?: Row[] | null;
  pagination: PagePagination;
}

/** `cursor` requests the next page. */
interface CursorPagination {
  cursor?: string | null;
  has_more: boolean;
}

export interface CursorPageResponse<Row> {
  data?: Row[] | null;
  pagination: CursorPagination;
}

/** Returns undefined on the last page. */
export function getNextPageNumber({ page, limit, total }: PagePagination): number | undefined {
  return page * limit < total ? page + 1 : undefined;
}

/**
 * Returns undefined on the last page. Throws on an invalid response, which would otherwise end the list early or
 * request the same page forever.
 */
export function getNextCursorPageParam(
  pagination: CursorPagination | null | undefined,
  previousCursor: string,
): string | undefined {
  const { cursor, has_more: hasMore } = pagination ?? {};
  if (hasMore === false) return undefined;
  if (hasMore !== true || typeof cursor !== 'string' || !cursor.trim() || cursor === previousCursor) {
    throw new Error('Invalid cursor pagination response');
  }
  return cursor;
}
