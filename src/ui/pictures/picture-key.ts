/** Identifies a picture by its URL and content, because the content can change behind the same URL. */
export const buildPictureKey = (url?: string, contentKey?: string): string =>
  JSON.stringify([url, contentKey ?? null]);
