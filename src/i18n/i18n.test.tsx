import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getPhoneLanguage } from '@/platform/phone-language';
import { changeLanguage, i18n, initializeI18n, translate } from './i18n';
import { getSupportedLanguage } from './language';
import { LocaleProvider } from './locale-provider';
import { useTranslation } from './use-translation';

jest.mock('@/platform/phone-language', () => ({ getPhoneLanguage: jest.fn() }));

afterEach(() => changeLanguage('en-US'));

test('every Chinese language tag selects Chinese, any other value English', () => {
  for (const tag of ['zh-CN', 'zh-TW', 'zh-Hant-HK', 'ZH', 'zh_CN', 'zh-cn']) {
    expect(getSupportedLanguage(tag)).toBe('zh-CN');
  }
  for (const tag of [undefined, null, '', 'en-US', 'en-GB', 'fr-FR', 'constructor', 7]) {
    expect(getSupportedLanguage(tag)).toBe('en-US');
  }
});

describe('initializeI18n', () => {
  test.each([
    [undefined, 'en-US'],
    [{ language: 'zh-HK' }, 'zh-CN'],
    [{ useBrowserDetector: true }, 'zh-CN'],
    [{ useBrowserDetector: true, language: 'en-GB' }, 'en-US'],
  ])('with %j selects %s', (options, language) => {
    jest.mocked(getPhoneLanguage).mockReturnValue('zh-Hans-CN');
    initializeI18n(options);
    expect(i18n.language).toBe(language);
  });
});

describe('translate', () => {
  test('a key can be the beginning of another key', () => {
    expect(translate('auth.login')).toBe('Login');
    expect(translate('auth.login.buttons.forgotPassword')).toBe('Forgot password?');
  });

  test('returns a text that is not a key unchanged', () => {
    for (const text of ['toString', 'Error: busy. Retry.', 'auth', 'Use {{name}} or $t(auth.login)']) {
      expect(translate(text, { name: 'x', count: 1 })).toBe(text);
      expect(i18n.exists(text)).toBe(false);
    }
  });

  test('inserts values without interpreting their special characters', () => {
    expect(translate('device.image.resolutionTooLarge', { max: 4096 })).toContain('4096×4096');
    expect(translate('auth.register.step2.codeSentTo', { email: '<a&b>{{email}}$&' })).toBe(
      'Verification code sent to <a&b>{{email}}$&',
    );
  });

  test('falls back to English for an unsupported language', () => {
    changeLanguage('constructor');
    expect(translate('common.buttons.save')).toBe('Save');
  });
});

test('selects the plural without `Intl.PluralRules`', () => {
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

test('mounted components show the new language immediately', async () => {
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
