/** What stands in a path for an identifier that isn't known yet. */
const MISSING_ID = '-';

/**
 * An identifier as one segment of a server path. Identifiers come from links and from server rows, so
 * none may reach another path: `.` and `..` would survive encoding and swallow a segment.
 */
export function pathSegment(id: string | number | null | undefined): string {
  const text = String(id ?? '');
  return text === '' || text === '.' || text === '..' ? MISSING_ID : encodeURIComponent(text);
}
