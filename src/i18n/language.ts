/** The two interface languages, by their tags. */
export const LanguageTag = { 'en-US': 'en-US', 'zh-CN': 'zh-CN' } as const;
export type LanguageTag = keyof typeof LanguageTag;

/** What the user may choose from. Each language is named in itself, so that everybody finds their own. */
export const LanguageOptions: readonly { value: LanguageTag; label: string }[] = [
  { value: LanguageTag['en-US'], label: 'English' },
  { value: LanguageTag['zh-CN'], label: '简体中文' },
];

/** The interface language that serves any language tag best: Chinese for every kind of Chinese, else English. */
export function getSupportedLanguage(tag?: unknown): LanguageTag {
  return typeof tag === 'string' && tag.toLowerCase().includes('zh')
    ? LanguageTag['zh-CN']
    : LanguageTag['en-US'];
}
