import { createLogger } from './create-logger';
import { loggerConfig } from './logger-config';

/** The app's one logger. Log through a child of your own name: `Logger.extend('HttpClient')`. */
export const Logger = createLogger({ ...loggerConfig.getConfig() });
