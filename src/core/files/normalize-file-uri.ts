const FILE_SCHEME = /^file:\/*(?=\/)/i;
const OTHER_SCHEME = /^[a-z][a-z0-9+.-]+:/i;

function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
}

/** Returns the same `file://` URI for a path and a URI of the same file. Leaves other schemes unchanged. */
export function normalizeFileUri(pathOrUri: string): string {
  const isUri = FILE_SCHEME.test(pathOrUri);
  if (!isUri && OTHER_SCHEME.test(pathOrUri)) return pathOrUri;
  const path = isUri ? decodePath(pathOrUri.replace(FILE_SCHEME, '')) : pathOrUri;
  return `file://${path.split('/').map(encodeURIComponent).join('/')}`;
}
