import { act, renderHook } from '@testing-library/react-native';
import { useAppliedSearchKey } from './use-applied-search-key';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function renderTyping() {
  const seen: string[] = [];
  const { rerender } = await renderHook((typed: string) => seen.push(useAppliedSearchKey(typed, 500)), {
    initialProps: '',
  });
  return { seen, type: rerender, wait: (ms: number) => act(async () => jest.advanceTimersByTime(ms)) };
}

test('returns a text after a pause in typing', async () => {
  const { seen, type, wait } = await renderTyping();
  for (const typed of ['a', 'ab', 'abc']) {
    await type(typed);
    await wait(200);
  }
  expect(seen.at(-1)).toBe('');
  await wait(300);
  expect(seen.at(-1)).toBe('abc');
  expect(new Set(seen)).toEqual(new Set(['', 'abc']));
});

test('returns an empty text immediately, and not the previous one when typing continues', async () => {
  const { seen, type, wait } = await renderTyping();
  await type('abc');
  await wait(1000);
  seen.length = 0;

  await type('  ');
  expect(seen.at(-1)).toBe('');
  await wait(100);
  await type('x');
  await wait(499);
  expect(seen).not.toContain('abc');
  expect(seen.at(-1)).toBe('');
  await wait(1);
  expect(seen.at(-1)).toBe('x');
});
