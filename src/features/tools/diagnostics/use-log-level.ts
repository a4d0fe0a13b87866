import { useState } from 'react';
import type { LogSeverity } from '@/core/log/default-logger-config';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';

/** Lowest severity that is logged. The setting is kept after a restart. */
export function useLogLevel() {
  const [level, setShownLevel] = useState(() => loggerConfig.getConfig().severity ?? 'info');
  const setLevel = (severity: LogSeverity) => {
    loggerConfig.setConfig({ severity });
    Logger.setSeverity(severity);
    setShownLevel(severity);
  };
  return { level, setLevel };
}
