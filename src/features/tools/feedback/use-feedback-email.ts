import { composeAsync, isAvailableAsync, MailComposerStatus } from 'expo-mail-composer';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';
import { useTranslation } from '@/i18n/use-translation';
import type { AppInfo } from '@/shell/services/app-info';
import { useAppInfo } from '@/shell/services/use-app-info';
import { buildDiagnosticsEmailBody, buildFeedbackEmailBody, type DiagnosticsFacts } from './mail-bodies';
import { prepareLogAttachment } from './prepare-log-attachment';

interface FeedbackEmail {
  recipients: string[];
  subject: string;
  body: string;
  /** Attaches a redacted copy of today's log, if there is one. Default: true. */
  attachLog?: boolean;
}

const log = Logger.extend('useFeedbackEmail');

/** Returns the URI of a redacted copy of today's log. Errors are only logged: the mail can be sent without it. */
async function getLogFileUri(): Promise<string | undefined> {
  try {
    const logPath = loggerConfig.getLogFilePath();
    if (!logPath) return undefined;
    return await prepareLogAttachment(logPath);
  } catch (error) {
    log.warn('Failed to get log file uri', error);
    return undefined;
  }
}

export function useFeedbackEmail() {
  const { t } = useTranslation();
  const appInfo = useAppInfo();

  /** Opens the phone's mail app, and resolves when it is closed. Phones don't report whether the mail was sent. */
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
