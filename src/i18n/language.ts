export const LanguageTag = { 'en-US': 'en-US', 'zh-CN': 'zh-CN' } as const;
export type LanguageTag = keyof typeof LanguageTag;

/** The labels are not translated, so that users recognize their language. */
export const LanguageOptions: readonly { value: LanguageTag; label: string }[] = [
  { value: LanguageTag['en-US'], label: 'English' },
  { value: LanguageTag['zh-CN'], label: '简体中文' },
];

/** Returns Chinese for every Chinese language tag, otherwise English. */
export function getSupportedLanguage(tag?: unknown): LanguageTag {
  return typeof tag === 'string' && tag.toLowerCase().includes('zh')
    ? LanguageTag['zh-CN']
    : LanguageTag['en-US'];
}
