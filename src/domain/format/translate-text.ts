export type TextValues = Readonly<Record<string, unknown>>;

export type TranslateText = (key: string, values?: TextValues) => string;

/** Returns null, undefined or the key itself when there is no translation. */
export type TranslateKnownText = (key: string, values?: TextValues) => string | null | undefined;

export function translateOr(translate: TranslateKnownText, key: string, fallback: string): string {
  const text = translate(key);
  return text && text !== key ? text : fallback;
}
