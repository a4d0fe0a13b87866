const FILE_SCHEME = /^file:\/*(?=\/)/i;
const OTHER_SCHEME = /^[a-z][a-z0-9+.-]+:/i;

function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
}

/** One and the same URI for a local file, whether it comes as a path or as a URI; others stay as they are. */
export function normalizeFileUri(pathOrUri: string): string {
  const isUri = FILE_SCHEME.test(pathOrUri);
  if (!isUri && OTHER_SCHEME.test(pathOrUri)) return pathOrUri;
  const path = isUri ? decodePath(pathOrUri.replace(FILE_SCHEME, '')) : pathOrUri;
  return `file://${path.split('/').map(encodeURIComponent).join('/')}`;
}
