import { composeAsync, isAvailableAsync, MailComposerStatus } from 'expo-mail-composer';
import { FileService } from '@/core/files/file-service';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';
import { useTranslation } from '@/i18n/use-translation';
import { crashReporter } from '@/shell/crash/crash-reporter';
import type { AppInfo } from '@/shell/services/app-info';
import { useAppInfo } from '@/shell/services/use-app-info';
import { buildDiagnosticsEmailBody, buildFeedbackEmailBody, type DiagnosticsFacts } from './mail-bodies';

interface FeedbackEmail {
  recipients: string[];
  subject: string;
  body: string;
  /** Adds today's log without the secrets in it, if there is one. */
  attachLog?: boolean;
}

const log = Logger.extend('useFeedbackEmail');

/** Where the copy of today's log lies that may leave the phone. A mail is worth sending without it, too. */
async function getLogFileUri(): Promise<string | undefined> {
  try {
    const logPath = loggerConfig.getLogFilePath();
    if (!logPath) return undefined;
    const path = await crashReporter.resolveLogAttachmentPath(logPath);
    const { exists, uri } = await FileService.getFileInfo(path);
    return exists ? (uri ?? path) : undefined;
  } catch (error) {
    log.warn('Failed to get log file uri', error);
    return undefined;
  }
}

/** Prepares mails to support. The user sends them, or not, from the phone's own mail app. */
export function useFeedbackEmail() {
  const { t } = useTranslation();
  const appInfo = useAppInfo();

  /** Resolves when the mail app has been closed; whether the mail was sent, no phone tells. */
  async function sendEmail({ attachLog = true, ...mail }: FeedbackEmail): Promise<MailComposerStatus> {
    try {
      if (!(await isAvailableAsync())) throw new Error(t('app.diagnostics.noMailClient'));
      const logUri = attachLog ? await getLogFileUri() : undefined;
      await composeAsync({ ...mail, attachments: logUri ? [logUri] : [] });
      return MailComposerStatus.UNDETERMINED;
    } catch (error) {
      log.error('Failed to send email', error);
      throw error;
    }
  }

  return {
    getLogFileUri,
    getAppInfo: () => appInfo,
    generateFeedbackEmailBody: (facts: { appInfo: AppInfo }) => buildFeedbackEmailBody(t, facts),
    generateDiagnosticsEmailBody: (facts: DiagnosticsFacts) => buildDiagnosticsEmailBody(t, facts),
    sendEmail,
  };
}
