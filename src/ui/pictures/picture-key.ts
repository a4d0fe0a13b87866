/** Names a picture by its address and by what it shows, which may change under an unchanged address. */
export const buildPictureKey = (url?: string, contentKey?: string): string =>
  JSON.stringify([url, contentKey ?? null]);
