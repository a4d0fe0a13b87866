import { act, renderHook } from '@testing-library/react-native';
import { usePullToRefresh } from './use-pull-to-refresh';

const mockRefreshEnd = jest.fn();
jest.mock('../feedback/use-haptic', () => ({ useHaptic: () => ({ refreshEnd: mockRefreshEnd }) }));

async function renderPull(onRefresh: () => unknown) {
  const hook = await renderHook((refreshing: boolean) => usePullToRefresh(refreshing, onRefresh), {
    initialProps: false,
  });
  return { pull: () => act(async () => void hook.result.current()), setRefreshing: hook.rerender, hook };
}

test('a refresh that the screen started ends without vibrating', async () => {
  const { setRefreshing } = await renderPull(jest.fn());
  await setRefreshing(true);
  await setRefreshing(false);
  expect(mockRefreshEnd).not.toHaveBeenCalled();
});

test('a pulled refresh vibrates once at its end, unless it fails before `refreshing` was ever true', async () => {
  const { pull, setRefreshing } = await renderPull(() => Promise.reject(new Error('offline')));
  await pull();
  expect(mockRefreshEnd).not.toHaveBeenCalled();

  for (const round of [1, 2]) {
    const held = Promise.withResolvers<void>();
    const next = await renderPull(() => held.promise);
    await next.pull();
    await next.setRefreshing(true);
    await act(async () => held.resolve());
    await next.setRefreshing(false);
    expect(mockRefreshEnd).toHaveBeenCalledTimes(round);
  }
  await setRefreshing(true);
  await setRefreshing(false);
  expect(mockRefreshEnd).toHaveBeenCalledTimes(2);
});

test('two overlapping pulls vibrate once', async () => {
  const first = Promise.withResolvers<void>();
  const second = Promise.withResolvers<void>();
  const results = [first.promise, second.promise];
  const { pull, setRefreshing } = await renderPull(() => results.shift());
  await pull();
  await setRefreshing(true);
  await pull();
  await act(async () => first.resolve());
  await act(async () => second.resolve());
  await setRefreshing(false);
  expect(mockRefreshEnd).toHaveBeenCalledTimes(1);
});

test('an error thrown by `onRefresh` reaches the caller, and the next refresh does not vibrate', async () => {
  const { hook, setRefreshing } = await renderPull(() => {
    throw new Error('broken');
  });
  expect(() => hook.result.current()).toThrow('broken');
  await setRefreshing(true);
  await setRefreshing(false);
  expect(mockRefreshEnd).not.toHaveBeenCalled();
});
