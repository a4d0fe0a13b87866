import { renderHook } from '@testing-library/react-native';
import { useSpacedEndReports } from './use-spaced-end-reports';

test('an end that is reached too soon after another is reported a little later, once', async () => {
  jest.useFakeTimers();
  const onEndReached = jest.fn();
  const { result, unmount } = await renderHook(() => useSpacedEndReports(onEndReached));
  result.current();
  jest.advanceTimersByTime(100);
  result.current();
  result.current();
  expect(onEndReached).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1000);
  expect(onEndReached).toHaveBeenCalledTimes(2);

  result.current();
  result.current();
  await unmount();
  jest.advanceTimersByTime(1000);
  expect(onEndReached).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
