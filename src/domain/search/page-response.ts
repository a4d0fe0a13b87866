/** A page counted from 1, with the number of all matching rows. */
interface PagePagination {
  page: number;
  limit: number;
  total: number;
}

export interface PageResponse<Row> {
  /** The server may leave it out of an empty page. */
  data?: Row[] | null;
  pagination: PagePagination;
}

/** `cursor` asks for the next page. */
interface CursorPagination {
  cursor?: string | null;
  has_more: boolean;
}

export interface CursorPageResponse<Row> {
  data?: Row[] | null;
  pagination: CursorPagination;
}

/** The number of the page after this one, or nothing when the list is complete. */
export function getNextPageNumber({ page, limit, total }: PagePagination): number | undefined {
  return page * limit < total ? page + 1 : undefined;
}

/**
 * The cursor of the next page, or nothing when the list is complete.
 * Fails on a reply that would end the list early or make it ask for the same page for ever.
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
