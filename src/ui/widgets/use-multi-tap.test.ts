import { renderHook } from '@testing-library/react-native';
import { useMultiTap } from './use-multi-tap';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Taps once before each pause (in milliseconds). Returns how often `onTrigger` was called. */
async function tap(pauses: number[], options = {}) {
  const onTrigger = jest.fn();
  const { result } = await renderHook(() => useMultiTap({ onTrigger, ...options }));
  for (const pause of pauses) {
    result.current();
    jest.advanceTimersByTime(pause);
  }
  return onTrigger.mock.calls.length;
}

describe('useMultiTap', () => {
  it.each([
    ['triggers after six quick taps', [1900, 1900, 1900, 1900, 1900, 0], 1],
    ['starts counting again after a long pause', [100, 100, 2100, 100, 100, 100], 0],
    ['starts counting again after the sixth tap', [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0], 1],
    ['triggers twice with twelve taps', Array(12).fill(0), 2],
  ])('%s', async (_, pauses, triggered) => {
    expect(await tap(pauses)).toBe(triggered);
  });

  it('triggers on every tap with a count of 1', async () => {
    expect(await tap([0, 0], { count: 1 })).toBe(2);
  });
});
