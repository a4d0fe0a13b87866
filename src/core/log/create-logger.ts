import { LOG_SEVERITIES, type LoggerConfigRecord, type LogSeverity } from './default-logger-config';

type LogCall = (...messages: unknown[]) => void;

export type ChildLogger = Record<LogSeverity, LogCall>;

export interface RootLogger extends ChildLogger {
  /** Returns a logger that prefixes its messages with `name`. The same name returns the same logger. */
  extend: (name: string) => ChildLogger;
  setSeverity: (severity: LogSeverity) => void;
}

export function createLogger(config: LoggerConfigRecord): RootLogger {
  const children = new Map<string, ChildLogger>();
  let threshold = LOG_SEVERITIES.indexOf(config.severity);

  function write(origin: string, severity: LogSeverity, messages: unknown[]): void {
    if (!config.enabled || LOG_SEVERITIES.indexOf(severity) < threshold) return;
    const time = new Date();
    const date = config.printDate ? config.dateFormat(time) : '';
    const text = messages.map((message) => config.stringifyFunc(message)).join('');
    config.transport({
      text: `${date}${origin}${severity.toUpperCase()} | ${text}`,
      time,
      options: config.transportOptions,
    });
  }

  const createCalls = (origin: string): ChildLogger => ({
    debug: (...messages) => write(origin, 'debug', messages),
    info: (...messages) => write(origin, 'info', messages),
    warn: (...messages) => write(origin, 'warn', messages),
    error: (...messages) => write(origin, 'error', messages),
  });

  return {
    ...createCalls(''),
    extend(name) {
      const child = children.get(name) ?? createCalls(`${name} | `);
      children.set(name, child);
      return child;
    },
    setSeverity(severity) {
      threshold = LOG_SEVERITIES.indexOf(severity);
    },
  };
}
