import { act, render, screen } from '@testing-library/react-native';
import { BubbleTip } from './bubble-tip';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('BubbleTip', () => {
  it('calls onHide after its duration, but not when it was hidden before', async () => {
    const onHide = jest.fn();
    const tip = (visible: boolean) => (
      <BubbleTip visible={visible} autoHide message="Accept first" onHide={onHide} />
    );
    await render(tip(true));
    expect(screen.getByText('Accept first')).toBeTruthy();
    await act(() => jest.advanceTimersByTime(2999));
    expect(onHide).not.toHaveBeenCalled();
    await act(() => jest.advanceTimersByTime(1));
    expect(onHide).toHaveBeenCalledTimes(1);

    await screen.rerender(tip(false));
    await screen.rerender(tip(true));
    await screen.rerender(tip(false));
    await act(() => jest.advanceTimersByTime(5000));
    expect(onHide).toHaveBeenCalledTimes(1);
  });
});
