import { formatLocalDate } from '@/domain/format/local-date';
import { appendFileText, documentsDirectory } from '@/platform/files';
import { type FileTransportOptions, fileTransport, type LogTransport } from './file-transport';
import type { DataVerbosity } from './format-data';
import { createBasicStringifyFunc, type StringifyFunc } from './stringify-func';

/** In ascending order. */
export const LOG_SEVERITIES = ['debug', 'info', 'warn', 'error'] as const;
export type LogSeverity = (typeof LOG_SEVERITIES)[number];

export interface LoggerConfigRecord {
  enabled: boolean;
  printDate: boolean;
  /** Messages of a lower severity are dropped. */
  severity: LogSeverity;
  transport: LogTransport;
  dateFormat: (time: Date) => string;
  dataVerbosity: DataVerbosity;
  stringifyFunc: StringifyFunc;
  transportOptions: FileTransportOptions;
}

export const defaultLoggerConfig: LoggerConfigRecord = {
  enabled: true,
  printDate: true,
  severity: 'info',
  transport: fileTransport,
  dateFormat: (time) => formatLocalDate(time, 'YYYY-MM-DD HH:mm:ss.SSS | '),
  dataVerbosity: 'standard',
  stringifyFunc: createBasicStringifyFunc(),
  transportOptions: {
    colors: { info: 'blue', warn: 'yellow', error: 'red' },
    FS: { appendFileText },
    filePath: documentsDirectory?.replace(/\/$/, ''),
    fileNameDateType: 'iso',
    fileName: 'logs_{date-today}.log',
  },
};

/** Persisted fields. All others start with their defaults. */
export const loggerConfigPersistKey = ['enabled', 'severity'] as const satisfies (keyof LoggerConfigRecord)[];
