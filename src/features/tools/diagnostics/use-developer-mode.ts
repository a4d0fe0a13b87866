import type { LogSeverity } from '@/core/log/default-logger-config';
import { Logger } from '@/core/log/logger';
import { useAppSettings } from '@/core/stores/use-app-settings';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';

const log = Logger.extend('DiagnosticsPage');

/** Returns a function that toggles developer mode and debug logging. */
export function useDeveloperMode(setLogLevel: (severity: LogSeverity) => void) {
  const { t } = useTranslation();
  const toast = useToast();
  const { developerMode, switchDeveloperMode } = useAppSettings();
  return () => {
    const isOn = !developerMode;
    const severity = isOn ? 'debug' : 'info';
    switchDeveloperMode(isOn);
    setLogLevel(severity);
    log.info(`set logger severity to ${severity}`);
    toast.success(t(isOn ? 'app.settings.developerMode.enabled' : 'app.settings.developerMode.disabled'));
  };
}
