/** Returns undefined for invalid JSON. Drops the original error, which quotes the text and any secrets in it. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
