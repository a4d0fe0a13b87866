import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceRows } from './device-rows';

test('an empty list does not ask for a second page', async () => {
  jest.useFakeTimers();
  const onEndReached = jest.fn();
  const nothing = () => {};
  await render(
    <DeviceRows
      devices={[]}
      reason="loading"
      errorMessage=""
      selectionMode={false}
      selectedIds={new Set()}
      isRefreshing={false}
      onRefresh={nothing}
      onRetry={nothing}
      onAdd={nothing}
      onPress={nothing}
      onLongPress={nothing}
      onEndReached={onEndReached}
    />,
  );
  const list = screen.root;
  if (!list) throw new Error('nothing was drawn');
  const layout = { x: 0, y: 0, width: 390, height: 700 };
  await fireEvent(list, 'layout', { nativeEvent: { layout } });
  await fireEvent(list, 'contentSizeChange', 390, 700);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(onEndReached).not.toHaveBeenCalled();
});
