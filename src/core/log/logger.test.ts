import { readFileText } from '@/platform/files';
import * as store from '@/platform/key-value-store';
import type * as DefaultConfig from './default-logger-config';
import { flushLogFile } from './file-transport';
import { getLogFilePath } from './log-file-path';
import { Logger } from './logger';
import { loggerConfig } from './logger-config';

beforeEach(() =>
  jest.useFakeTimers({ now: new Date(2026, 2, 7, 9, 5, 3, 42), doNotFake: ['queueMicrotask'] }),
);
afterEach(() => jest.useRealTimers());

async function readLog(): Promise<string> {
  await flushLogFile();
  return readFileText(loggerConfig.getLogFilePath());
}

test('writes messages from the set severity upwards to the log file of their day, in order', async () => {
  const child = Logger.extend('HttpClient');
  Logger.info('started', { port: 80 });
  child.debug('unheard');
  loggerConfig.setConfig({ severity: 'debug' });
  child.debug('still unheard');
  Logger.setSeverity('debug');
  child.debug('sent', [1, 2]);
  expect(Logger.extend('HttpClient')).toBe(child);
  expect(loggerConfig.getLogFilePath()).toBe('file:///documents/logs_2026-3-7.log');
  expect(await readLog()).toBe(
    '2026-03-07 09:05:03.042 | INFO | started \n{"port":80}\n\n' +
      '2026-03-07 09:05:03.042 | HttpClient | DEBUG | sent [2 bytes] 0102 \n',
  );

  jest.setSystemTime(new Date(2026, 10, 30));
  Logger.warn('next day');
  expect(loggerConfig.getLogFilePath()).toMatch(/logs_2026-11-30\.log$/);
  expect(await readLog()).toBe('2026-11-30 00:00:00.000 | WARN | next day \n');
});

test('continues logging after a failed write', async () => {
  const { transportOptions, transport } = loggerConfig.getConfig();
  const written: string[] = [];
  const FS = {
    appendFileText: jest
      .fn(async (_: string, text: string) => void written.push(text))
      .mockImplementationOnce(() => {
        throw new Error('disk full');
      }),
  };
  const report = jest.spyOn(console, 'error').mockImplementation();
  const log = async (text: string) => {
    transport({ text, time: new Date(), options: { ...transportOptions, FS } });
    await flushLogFile();
  };
  await log('lost');
  await log('kept');
  expect(written).toEqual(['kept\n']);
  expect(report).toHaveBeenCalledTimes(1);
});

test.each([
  ['eu', '/logs_7-3-2026.log'],
  ['us', '/logs_3-7-2026.log'],
  ['iso', '/logs_2026-3-7.log'],
] as const)('formats the date in the file name as %s', (fileNameDateType, path) => {
  expect(getLogFilePath({ fileName: 'logs_{date-today}.log', fileNameDateType }, new Date())).toBe(path);
});

describe('the configuration', () => {
  const restart = () => {
    jest.resetModules();
    jest.doMock('@/platform/key-value-store', () => store);
    const defaults: typeof DefaultConfig = require('./default-logger-config');
    const config: typeof loggerConfig = require('./logger-config').loggerConfig;
    return { config, defaults: defaults.defaultLoggerConfig };
  };

  test('restores only `enabled` and `severity` after a restart', () => {
    const first = restart().config;
    first.storage.clearAll();
    expect(restart().config.storage.getObject('config')).toEqual({ enabled: true, severity: 'info' });

    const record = first.getConfig();
    first.setConfig({ severity: 'warn', dataVerbosity: 'full' });
    expect(first.getConfig()).toBe(record);
    expect(restart().config.getConfig()).toMatchObject({ severity: 'warn', dataVerbosity: 'standard' });
  });

  test.each([
    ['{"severity":"debug"}', 'debug'],
    ['[1]', 'info'],
    ['7', 'info'],
  ])('loads valid stored settings, and falls back to the defaults otherwise: %s', (stored, severity) => {
    restart().config.storage.set('config', stored);
    const { config, defaults } = restart();
    const { stringifyFunc, ...fields } = config.getConfig();
    expect({ ...fields, stringifyFunc: defaults.stringifyFunc }).toEqual({ ...defaults, severity });
    expect(stringifyFunc([1])).toBe('[1 bytes] 01 ');
  });
});
