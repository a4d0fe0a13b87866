import type { ChildLogger } from './create-logger';
import { Logger } from './logger';

/** The logger of a screen, the same one on every render. */
export const useExtendedLogger = (name: string): ChildLogger => Logger.extend(name);
