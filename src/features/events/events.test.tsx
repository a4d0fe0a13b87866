import { render, screen, userEvent } from '@testing-library/react-native';
import type { EventResource } from '@/domain/events/event-resource';
import { EventDetailContent } from './detail/event-detail-content';
import { EventListItem } from './list/event-list-item';

const mockNavigate = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ navigate: mockNavigate }) }));

const NOW = 1_700_000_000;
const offline: EventResource = {
  event_id: 1,
  event_type: 'event.status.offline',
  priority: 'alarm',
  device_type: 'device',
  device_id: '7',
  name: 'Hall',
  sn: '310524C1A7F10001',
  checked: false,
  created_at: NOW - 3600,
};

test.each([
  [{ group_count: 1 }, 'Hall·1 hour ago'],
  [{ group_count: 0 }, 'Hall·1 hour ago'],
  [{ group_count: 2 }, 'Hall+1·1 hour ago'],
  [{ group_count: 1000 }, 'Hall+999·1 hour ago'],
  [{ group_count: 1001 }, 'Hall999+·1 hour ago'],
  [{ name: '' }, '·1 hour ago'],
  [{ name: undefined }, '310524C1A7F10001·1 hour ago'],
  [{ name: undefined, sn: undefined }, '-·1 hour ago'],
  [{ priority: 'info' as never }, 'Hall·1 hour ago'],
])('the row of an event with %j shows "%s"', async (change, text) => {
  await render(<EventListItem event={{ ...offline, ...change }} now={NOW} onPress={() => {}} />);
  expect(screen.getByRole('button')).toHaveTextContent(
    new RegExp(`^Device Offline${text.replaceAll('+', '\\+')}`),
  );
});

test.each([
  [{}, 'Alarm, Unread'],
  [{ checked: true }, 'Alarm'],
  [{ priority: 'info' as never }, 'Unread'],
])('the icon of an event with %j has the accessible name "%s"', async (change, words) => {
  await render(<EventListItem event={{ ...offline, ...change }} now={NOW} onPress={() => {}} />);
  expect(screen.getByRole('img')).toHaveAccessibleName(words);
});

const show = (change: Partial<EventResource>) =>
  render(<EventDetailContent event={{ ...offline, ...change }} />);
const upgradeFailed = { event_type: 'event.firmware.upgrade_failed' };

test('a gateway event links to its gateway', async () => {
  await show({ device_type: 'gateway', device_id: 'g/1' });
  await userEvent.press(screen.getByRole('button', { name: /Hall/ }));
  expect(mockNavigate.mock.calls).toEqual([
    [{ pathname: '/gateways/[gatewayId]', params: { gatewayId: 'g/1' } }],
  ]);
});

test('a failed upgrade links to its task, or shows the device when there is no task', async () => {
  const { unmount } = await show({ ...upgradeFailed, task_id: 12 });
  expect(screen.queryByText('Affected')).toBeNull();
  await userEvent.press(screen.getByRole('link'));
  expect(mockNavigate).toHaveBeenLastCalledWith({
    pathname: '/ota/tasks/[taskId]',
    params: { taskId: '12' },
  });
  await unmount();

  await show({ ...upgradeFailed, task_id: 0 });
  expect(screen.getByText('Hall')).toBeOnTheScreen();
  expect(screen.getByText('Make sure the device is online, then start the upgrade again.')).toBeOnTheScreen();
  expect([screen.queryByRole('link'), screen.queryByRole('button')]).toEqual([null, null]);
});

test('shows an automatic recovery, and no affected object without a name and serial number', async () => {
  await show({
    event_type: 'event.door',
    message: 'Door open',
    checked_type: 'system',
    name: ' ',
    sn: undefined,
  });
  expect(screen.getByText('Door open')).toBeOnTheScreen();
  expect(screen.getByText('Automatic Recovery')).toBeOnTheScreen();
  expect([screen.queryByText(/ago$/), screen.queryByText('Affected')]).toEqual([null, null]);
});
