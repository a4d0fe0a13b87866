import type { ChildLogger } from './create-logger';
import { Logger } from './logger';

/** Returns the same logger on every render. */
export const useExtendedLogger = (name: string): ChildLogger => Logger.extend(name);
