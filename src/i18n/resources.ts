import { enUS } from './en-US/catalogue';
import type { LanguageTag } from './language';
import { zhCN } from './zh-CN/catalogue';

export type TextKey = keyof typeof enUS;

export const resources: Record<LanguageTag, Readonly<Record<TextKey, string>>> = {
  'en-US': enUS,
  'zh-CN': zhCN,
};
