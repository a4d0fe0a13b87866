/** What a text says; nothing when it is no JSON. The engine's own error would quote the text, secrets and all. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
