import { createLogger } from './create-logger';
import { loggerConfig } from './logger-config';

/** Each module logs through its own child logger, e.g. `Logger.extend('HttpClient')`. */
export const Logger = createLogger({ ...loggerConfig.getConfig() });
