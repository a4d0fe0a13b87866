import type { Translate } from '@/i18n/translation';
import type { AppInfo } from '@/shell/services/app-info';

const EMPTY_STEPS = ['1.', '2.', '3.'];

export function buildFeedbackEmailBody(t: Translate, { appInfo }: { appInfo: AppInfo }): string {
  return [
    t('app.feedback.mailBody.description'),
    '',
    t('app.feedback.mailBody.reproductionSteps'),
    ...EMPTY_STEPS,
    '',
    t('app.feedback.mailBody.expectedResult'),
    '',
    t('app.feedback.mailBody.actualResult'),
    '',
    t('app.feedback.mailBody.deviceInfo'),
    `- ${t('app.feedback.mailBody.systemVersion')} ${appInfo.systemVersion}`,
    `- ${t('app.feedback.mailBody.deviceModel')} ${appInfo.deviceModel}`,
    `- ${t('app.feedback.mailBody.appVersion')} v${appInfo.appVersion}`,
    '',
    t('app.feedback.mailBody.otherSupplements'),
    '',
  ].join('\n');
}

export interface DiagnosticsFacts {
  appInfo: AppInfo;
  logLevel: string;
  /** Translated. */
  bluetoothPermission: string;
}

export function buildDiagnosticsEmailBody(t: Translate, facts: DiagnosticsFacts): string {
  const { appVersion, deviceModel, platformVersion } = facts.appInfo;
  return [
    '',
    t('app.feedback.mailBody.deviceInfo'),
    `- ${t('app.feedback.mailBody.appVersion')} v${appVersion}`,
    `- ${t('app.feedback.mailBody.deviceModel')} ${deviceModel} (${platformVersion})`,
    `- ${t('app.diagnostics.logLevel')} ${facts.logLevel}`,
    `- ${t('app.diagnostics.bluetooth')} ${facts.bluetoothPermission}`,
    '',
    t('app.diagnostics.issueDescription'),
    '',
    '',
    t('app.feedback.mailBody.reproductionSteps'),
    ...EMPTY_STEPS,
    '',
  ].join('\n');
}
