import { Logger } from '../log/logger';
import { isTransferCancelledError, throwIfAborted } from './cancellation';
import { retry } from './retry';
import { runWithTimeout } from './run-with-timeout';
import { sleepWithSignal } from './sleep-with-signal';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function createSignal() {
  const controller = new AbortController();
  const { signal } = controller;
  const added = jest.spyOn(signal, 'addEventListener');
  const removed = jest.spyOn(signal, 'removeEventListener');
  return {
    signal,
    abort: () => controller.abort(),
    countListeners: () => added.mock.calls.length - removed.mock.calls.length,
  };
}

const never = new Promise<never>(() => {});

describe('runWithTimeout', () => {
  test.each([
    ['the operation resolves', Promise.resolve('done'), 'done'],
    ['the operation rejects', Promise.reject(new Error('broken')), 'broken'],
    ['the time runs out', never, 'too slow'],
  ])('removes its timer and abort listener when %s', async (_, operation, expected) => {
    const { signal, countListeners } = createSignal();
    const outcome = runWithTimeout(operation, 1000, 'too slow', signal).catch((error) => error.message);
    await jest.advanceTimersByTimeAsync(operation === never ? 1000 : 0);
    expect(await outcome).toBe(expected);
    expect(jest.getTimerCount()).toBe(0);
    expect(countListeners()).toBe(0);
  });

  test('rejects when the signal aborts, but ignores a signal that has already aborted', async () => {
    const { signal, abort, countListeners } = createSignal();
    const outcome = runWithTimeout(never, 1000, undefined, signal).catch((error) => error.message);
    abort();
    expect(await outcome).toBe('RETRY_ABORTED');
    expect([jest.getTimerCount(), countListeners()]).toEqual([0, 0]);
    expect(await runWithTimeout(Promise.resolve(1), 1000, undefined, signal)).toBe(1);
  });
});

test('sleepWithSignal resolves after the delay, or rejects when the signal aborts', async () => {
  const { signal, abort, countListeners } = createSignal();
  const slept = sleepWithSignal(500, { signal });
  await jest.advanceTimersByTimeAsync(500);
  await slept;
  expect(countListeners()).toBe(0);

  const interrupted = sleepWithSignal(500, { signal });
  abort();
  const aborted = { name: 'AbortError', message: 'The operation was aborted.' };
  await expect(interrupted).rejects.toMatchObject(aborted);
  await expect(sleepWithSignal(500, { signal })).rejects.toMatchObject(aborted);
  expect([jest.getTimerCount(), countListeners()]).toEqual([0, 0]);
});

describe('retry', () => {
  test('rejects with the error of the last attempt, or immediately with a final one', async () => {
    const fn = jest.fn((attempt: number) => Promise.reject(`failure ${attempt}`));
    const outcome = retry({ fn }).catch((error) => error);
    await jest.advanceTimersByTimeAsync(2999);
    expect(fn).toHaveBeenCalledTimes(3);
    await jest.advanceTimersByTimeAsync(1);
    expect(await outcome).toBe('failure 3');
    await expect(retry({ fn, maxRetries: 0 })).rejects.toBe('failure 0');
    await expect(retry({ fn, isFinal: (error) => error === 'failure 0' })).rejects.toBe('failure 0');
    expect(jest.getTimerCount()).toBe(0);
  });

  test('logs its attempts when `log` is set', async () => {
    const debug = jest.spyOn(Logger.extend('retry'), 'debug');
    const fn = (attempt: number) => {
      if (attempt < 2) throw new Error('not yet');
      return 'found';
    };
    const outcome = retry({ fn, tag: 'scan', log: true });
    await jest.runAllTimersAsync();
    expect(await outcome).toBe('found');
    expect(debug.mock.calls.map(([text]) => text)).toEqual([
      'scan failed after 1 tries.',
      'scan failed after 2 tries.',
      'scan succeeded after 3 tries.',
    ]);
  });

  test('rejects after an abort only when the current pause has ended', async () => {
    const { signal, abort } = createSignal();
    const fn = jest.fn(() => Promise.reject(new Error('broken')));
    const settled = jest.fn();
    const outcome = retry({ fn, signal }).catch((error) => settled(error.message));
    await jest.advanceTimersByTimeAsync(500);
    abort();
    await jest.advanceTimersByTimeAsync(499);
    expect(settled).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    await outcome;
    expect(settled).toHaveBeenCalledWith('RETRY_ABORTED');
    await expect(retry({ fn, signal })).rejects.toThrow('RETRY_ABORTED');
    expect(fn).toHaveBeenCalledTimes(1);
  });
});

test('distinguishes cancelled operations from failures', () => {
  const { signal, abort } = createSignal();
  throwIfAborted();
  throwIfAborted(signal);
  abort();
  expect(() => throwIfAborted(signal)).toThrow('Transfer cancelled');
  const named = Object.assign(new Error('anything'), { name: 'AbortError' });
  const values = [
    named,
    new Error('RETRY_ABORTED'),
    new Error('Transfer cancelled'),
    'Transfer cancelled',
    null,
  ];
  expect(values.map(isTransferCancelledError)).toEqual([true, true, true, false, false]);
});
