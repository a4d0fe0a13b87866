import { useAppStore } from '@/core/stores/app-store';
import { i18n } from '@/i18n/i18n';
import { getPhoneLanguage } from '@/platform/phone-language';
import { initializeLanguage } from './initialize-language';

jest.mock('@/platform/phone-language', () => ({ getPhoneLanguage: jest.fn() }));

const startOn = (languageTag: string) => {
  jest.mocked(getPhoneLanguage).mockReturnValue(languageTag);
  initializeLanguage();
  return i18n.language;
};

test('uses the language of the phone at the first start, and the stored language afterwards', () => {
  expect(startOn('zh-Hans-CN')).toBe('zh-CN');
  expect(startOn('en-GB')).toBe('zh-CN');
  useAppStore.getState().setLanguage('en-US');
  expect(startOn('zh-Hans-CN')).toBe('en-US');
});

test('uses English when the language of the phone is unknown, and tries again at the next start', () => {
  useAppStore.setState({ languageInitialized: false });
  jest.mocked(getPhoneLanguage).mockImplementation(() => {
    throw new Error('no locales');
  });
  initializeLanguage();
  expect([i18n.language, useAppStore.getState().languageInitialized]).toEqual(['en-US', false]);
});
