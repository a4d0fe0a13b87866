/** Placeholder for a missing or invalid id. */
const MISSING_ID = '-';

/**
 * Encodes an id as one segment of a server path. Ids come from links and server data, so they must not lead to
 * another path: encoding leaves `.` and `..` unchanged, and `..` would remove the previous segment.
 */
export function pathSegment(id: string | number | null | undefined): string {
  const text = String(id ?? '');
  return text === '' || text === '.' || text === '..' ? MISSING_ID : encodeURIComponent(text);
}
