import type { TextValues } from '@/domain/format/translate-text';
import { lookup } from '@/domain/lookup';
import { LanguageTag } from './language';
import { resources, type TextKey } from './resources';

/**
 * Returns the text of a key. Replaces each `{{name}}` with the value of that name; `count` also selects the singular or
 * plural. Returns other strings unchanged, such as messages from the server. Their type is `string & {}`, because
 * editors would otherwise not suggest the keys.
 */
export type Translate = (key: TextKey | (string & {}), values?: TextValues) => string;

export interface Translation {
  language: string;
  t: Translate;
}

const fallbackLanguages = [LanguageTag['en-US'], LanguageTag['zh-CN']];

// The phone's JavaScript engine has no `Intl.PluralRules`.
const pluralSuffixes: Record<LanguageTag, (count: number) => string> = {
  'en-US': (count) => (count === 1 ? '_one' : '_other'),
  'zh-CN': () => '_other',
};

const findIn = (tag: LanguageTag, key: string) => lookup(resources[tag].translation, key);

function findPlural(tag: LanguageTag, key: string, count: unknown): string | undefined {
  return count === undefined ? undefined : findIn(tag, key + pluralSuffixes[tag](Number(count)));
}

/** Returns the text with its placeholders. A missing text is taken from English, then from Chinese. */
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
