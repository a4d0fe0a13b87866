import { renderHook } from '@testing-library/react-native';
import { composeAsync, isAvailableAsync } from 'expo-mail-composer';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';
import { deleteFile, readFileText } from '@/platform/files';
import { useFeedbackEmail } from './use-feedback-email';

jest.mock('expo-mail-composer', () => ({
  ...jest.requireActual('expo-mail-composer'),
  composeAsync: jest.fn(),
  isAvailableAsync: jest.fn(),
}));

const appInfo = {
  appName: 'Qel',
  appVersion: '1.2.0(5)',
  deviceModel: 'Pixel 9',
  systemVersion: '16',
  platformVersion: 'Android 16',
};
const mail = { recipients: ['support@qel.example'], subject: 'Report', body: 'It broke' };

async function open() {
  const { result } = await renderHook(useFeedbackEmail);
  return result.current;
}

beforeEach(() => jest.mocked(isAvailableAsync).mockResolvedValue(true));

test('attaches a redacted copy of the log, or nothing when there is no log', async () => {
  const { sendEmail, getLogFileUri } = await open();
  Logger.warn('signed in', { password: 's3cret', user: 'Ada' });
  await expect(sendEmail(mail)).resolves.toBe('undetermined');
  const uri = (await getLogFileUri()) ?? '';
  expect(composeAsync).toHaveBeenCalledWith({ ...mail, attachments: [uri] });
  expect(await readFileText(uri)).toMatch(/"password":"\[REDACTED\]","user":"Ada"/);

  await deleteFile(loggerConfig.getLogFilePath());
  await sendEmail(mail);
  expect(composeAsync).toHaveBeenLastCalledWith({ ...mail, attachments: [] });
});

test('rejects when the phone has no mail app', async () => {
  jest.mocked(isAvailableAsync).mockResolvedValue(false);
  const { sendEmail } = await open();
  await expect(sendEmail(mail)).rejects.toThrow('No mail client configured');
  expect(composeAsync).not.toHaveBeenCalled();
});

test('fills the mail bodies with information about the app and the phone', async () => {
  const { generateDiagnosticsEmailBody, generateFeedbackEmailBody } = await open();
  const facts = { appInfo, logLevel: 'info', bluetoothPermission: 'Granted' };
  expect(generateDiagnosticsEmailBody(facts)).toBe(`
Device Information
- App Version v1.2.0(5)
- Device Model Pixel 9 (Android 16)
- Log Level info
- Bluetooth Granted

Issue Description


Reproduction Steps
1.
2.
3.
`);
  expect(generateFeedbackEmailBody({ appInfo })).toBe(`Problem Description

Reproduction Steps
1.
2.
3.

Expected Result

Actual Result

Device Information
- System Version 16
- Device Model Pixel 9
- App Version v1.2.0(5)

Other Supplements (screenshots, videos, etc.)
`);
});
