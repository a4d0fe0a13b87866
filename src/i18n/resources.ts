import { enUS } from './en-US/catalogue';
import type { LanguageTag } from './language';
import { zhCN } from './zh-CN/catalogue';

export type TextKey = keyof typeof enUS;

interface LanguageResources {
  readonly translation: Readonly<Record<TextKey, string>>;
}

export const resources: Readonly<Record<LanguageTag, LanguageResources>> = {
  // Getters, because a catalogue is loaded when it is first accessed, and usually only one of them is needed.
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
