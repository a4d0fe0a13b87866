export type TextValues = Readonly<Record<string, unknown>>;

/** The caller's translation of a catalogue key. */
export type TranslateText = (key: string, values?: TextValues) => string;

/** The same, where the catalogue may lack the key: nothing comes back, or the key itself. */
export type TranslateKnownText = (key: string, values?: TextValues) => string | null | undefined;

export function translateOr(translate: TranslateKnownText, key: string, fallback: string): string {
  const text = translate(key);
  return text && text !== key ? text : fallback;
}
