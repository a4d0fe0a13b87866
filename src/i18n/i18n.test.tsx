import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getPhoneLanguage } from '@/platform/phone-language';
import { changeLanguage, i18n, initializeI18n, translate } from './i18n';
import { getSupportedLanguage } from './language';
import { LocaleProvider } from './locale-provider';
import { useTranslation } from './use-translation';

jest.mock('@/platform/phone-language', () => ({ getPhoneLanguage: jest.fn() }));

afterEach(() => changeLanguage('en-US'));

test('every kind of Chinese is served in Chinese, anything else in English', () => {
  for (const tag of ['zh-CN', 'zh-TW', 'zh-Hant-HK', 'ZH', 'zh_CN', 'zh-cn']) {
    expect(getSupportedLanguage(tag)).toBe('zh-CN');
  }
  for (const tag of [undefined, null, '', 'en-US', 'en-GB', 'fr-FR', 'constructor', 7]) {
    expect(getSupportedLanguage(tag)).toBe('en-US');
  }
});

describe('set-up', () => {
  test.each([
    [undefined, 'en-US'],
    [{ language: 'zh-HK' }, 'zh-CN'],
    [{ useBrowserDetector: true }, 'zh-CN'],
    [{ useBrowserDetector: true, language: 'en-GB' }, 'en-US'],
  ])('of %j makes %s active', (options, language) => {
    jest.mocked(getPhoneLanguage).mockReturnValue('zh-Hans-CN');
    initializeI18n(options);
    expect(i18n.language).toBe(language);
  });
});

describe('look-up', () => {
  test('keys are flat: one may begin another', () => {
    expect(translate('auth.login')).toBe('Login');
    expect(translate('auth.login.buttons.forgotPassword')).toBe('Forgot password?');
  });

  test('gives back what is no key, whatever it contains', () => {
    for (const text of ['toString', 'Error: busy. Retry.', 'auth', 'Use {{name}} or $t(auth.login)']) {
      expect(translate(text, { name: 'x', count: 1 })).toBe(text);
      expect(i18n.exists(text)).toBe(false);
    }
  });

  test('fills in every value as it is', () => {
    expect(translate('device.image.resolutionTooLarge', { max: 4096 })).toContain('4096×4096');
    expect(translate('auth.register.step2.codeSentTo', { email: '<a&b>{{email}}$&' })).toBe(
      'Verification code sent to <a&b>{{email}}$&',
    );
  });

  test('a language that the catalogue lacks falls back to English', () => {
    changeLanguage('constructor');
    expect(translate('common.buttons.save')).toBe('Save');
  });
});

test('chooses the plural without the help of the engine', () => {
  const { PluralRules } = Intl;
  Reflect.deleteProperty(Intl, 'PluralRules');
  try {
    const texts = () => [0, 1, 2].map((count) => translate('event.time.daysAgo', { count }));
    expect(texts()).toEqual(['0 days ago', '1 day ago', '2 days ago']);
    expect(translate('template.messages.batchDeleteConfirmMessage', { count: 1 })).toContain(
      '1 selected template?',
    );
    changeLanguage('zh-CN');
    expect(texts()).toEqual(['0 天前', '1 天前', '2 天前']);
  } finally {
    Object.assign(Intl, { PluralRules });
  }
});

function SaveLabel() {
  const { t, i18n: instance } = useTranslation();
  return <Text>{`${instance.language} ${t('common.buttons.save')}`}</Text>;
}

test('a switch of the language shows at once on what is mounted', async () => {
  initializeI18n();
  await render(
    <LocaleProvider language="zh-CN">
      <SaveLabel />
    </LocaleProvider>,
  );
  expect(screen.getByText('zh-CN 保存')).toBeTruthy();
  await act(async () => changeLanguage('en-US'));
  expect(screen.getByText('en-US Save')).toBeTruthy();
});
