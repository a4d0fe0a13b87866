/** By this the browser chooses how to read the page aloud, and whether to offer a translation. */
export function setPageLanguage(tag: string): void {
  if (typeof document !== 'undefined') document.documentElement.lang = tag;
}
