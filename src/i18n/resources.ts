import { enUS } from './en-US/catalogue';
import type { LanguageTag } from './language';
import { zhCN } from './zh-CN/catalogue';

export type TextKey = keyof typeof enUS;

interface LanguageResources {
  readonly translation: Readonly<Record<TextKey, string>>;
}

export const resources: Readonly<Record<LanguageTag, LanguageResources>> = {
  // Asked for one by one: a catalogue is put together when its first text is read, and mostly one of them is.
  'en-US': {
    get translation() {
      return enUS;
    },
  },
  'zh-CN': {
    get translation() {
      return zhCN;
    },
  },
};
