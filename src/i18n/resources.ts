import { enUS } from './en-US/catalogue';
import type { LanguageTag } from './language';
import { zhCN } from './zh-CN/catalogue';

export type TextKey = keyof typeof enUS;

export const resources: Record<LanguageTag, Readonly<Record<TextKey, string>>> = {
  // Asked for one by one: a catalogue is put together when its first text is read, and mostly one of them is.
  get 'en-US'() {
    return enUS;
  },
  get 'zh-CN'() {
    return zhCN;
  },
};
