import type { TextValues } from '@/domain/format/translate-text';
import { lookup } from '@/domain/lookup';
import { LanguageTag } from './language';
import { resources, type TextKey } from './resources';

/**
 * The text of a key, with each `{{name}}` filled from `values`; a `count` also chooses between the key's
 * singular and plural. The editor offers the catalogue's keys, but any text may come, as a server's
 * message does: what is no key is given back untouched.
 */
export type Translate = (key: TextKey | (string & {}), values?: TextValues) => string;

export interface Translation {
  language: string;
  t: Translate;
}

const fallbackLanguages = [LanguageTag['en-US'], LanguageTag['zh-CN']];

// The phone's engine has no Intl.PluralRules; this is all that the two languages need of it.
const pluralSuffixes: Record<LanguageTag, (count: number) => string> = {
  'en-US': (count) => (count === 1 ? '_one' : '_other'),
  'zh-CN': () => '_other',
};

const findIn = (tag: LanguageTag, key: string) => lookup(resources[tag].translation, key);

function findPlural(tag: LanguageTag, key: string, count: unknown): string | undefined {
  return count === undefined ? undefined : findIn(tag, key + pluralSuffixes[tag](Number(count)));
}

/** The text as the catalogue has it, from the first language that knows the key. */
export function findText(language: string, key: string, count?: unknown): string | undefined {
  for (const candidate of [language, ...fallbackLanguages]) {
    const tag = lookup(LanguageTag, candidate);
    const text = tag && (findPlural(tag, key, count) ?? findIn(tag, key));
    if (text) return text;
  }
  return undefined;
}

export function createTranslation(language: string): Translation {
  return {
    language,
    t(key, values) {
      const text = findText(language, key, values?.count);
      return text?.replace(/\{\{(\w+)\}\}/g, (_, name) => String(values?.[name] ?? '')) ?? key;
    },
  };
}
