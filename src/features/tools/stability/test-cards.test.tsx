import { fireEvent, render, screen } from '@testing-library/react-native';
import { TestConfigCard } from './test-config-card';
import { TestProgressBar } from './test-progress-bar';
import { TestStatsCard } from './test-stats-card';

test.each([
  ['Loop Count', '12', undefined, 12],
  ['Loop Count', '0', 'Please enter a positive integer', undefined],
  ['Loop Count', '1o', 'Please enter a positive integer', undefined],
  ['Interval (ms)', '0', undefined, 0],
  ['Interval (ms)', '-1', 'Please enter a non-negative number', undefined],
  ['Interval (ms)', '', 'This field is required', undefined],
  ['Interval (ms)', ' ', 'This field is required', undefined],
])('%s "%s": error %j, reported value %j', async (label, text, hint, committed) => {
  const change = jest.fn();
  await render(
    <TestConfigCard loopCount={20} interval={500} onLoopCountChange={change} onIntervalChange={change} />,
  );
  const field = screen.getByLabelText(label);
  await fireEvent.changeText(field, text);
  if (hint) await screen.findByText(hint);
  expect(change).not.toHaveBeenCalled();
  await fireEvent(field, 'blur', {});
  expect(change.mock.calls).toEqual(committed === undefined ? [] : [[committed]]);
});

test('rounds the statistics, and shows "-" for an unknown RSSI', async () => {
  const { rerender } = await render(<TestStatsCard signal={2.5} rssi={-55.5} successRate={66.666} />);
  screen.getByText('-55');
  screen.getByText('66.7%');
  await rerender(<TestStatsCard signal={-1} rssi={0} successRate={0} />);
  screen.getByText('-');
  await rerender(<TestProgressBar current={0} total={0} failed={0} />);
  expect(screen.getByRole('progressbar')).toHaveProp('aria-valuenow', 0);
});
