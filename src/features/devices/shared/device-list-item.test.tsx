import { fireEvent, render, screen } from '@testing-library/react-native';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DeviceListItem } from './device-list-item';

const DAY = 24 * 3600;
const now = Math.floor(Date.now() / 1000);
const online: DeviceResource = {
  device_id: '7',
  sn: '6412A0000001',
  name: 'Rack A–14',
  model: 'TD412A',
  status: 'online',
  signal_level: 'good',
  last_offline_at: now - 90,
};
const display = { preview_url: 'http://qel/large.png', preview_thumbnail_url: 'http://qel/small.png' };
const localTime = new Date(2026, 2, 4, 5, 6).getTime() / 1000;

test.each<[Partial<DeviceResource>, string, string, string]>([
  [{}, 'Online', 'Strong signal', ''],
  [{ status: 'alarm', signal_level: 'poor' }, 'Alarm', 'Weak signal', ''],
  [{ status: 'unbound' }, 'Not associated', 'No signal', ''],
  [{ status: 'offline' }, 'Offline', 'No signal', '1 minutes ago'],
  [{ status: 'offline', last_offline_at: now - 100 * DAY }, 'Offline', 'No signal', '3 months ago'],
  [{ status: 'revoked', last_offline_at: localTime }, 'Revoked', 'No signal', '2026-03-04 05:06'],
])('shows status, signal and offline time for %j', async (state, status, signal, silentSince) => {
  await render(<DeviceListItem device={{ ...online, ...state }} onPress={jest.fn()} />);
  expect(screen.getByLabelText(status)).toBeOnTheScreen();
  expect(screen.getByLabelText(signal)).toBeOnTheScreen();
  expect(screen.queryByText(/ago|^\d{4}-/)?.children.join('') ?? '').toBe(silentSince);
});

test('onPress gets the aspect ratio of the picture when it has loaded', async () => {
  const onPress = jest.fn();
  const device = { ...online, display };
  await render(<DeviceListItem device={device} onPress={onPress} />);
  await fireEvent.press(screen.getByText('Rack A–14'));
  expect(onPress).toHaveBeenLastCalledWith(device, undefined);

  await fireEvent(screen.getByTestId('device-picture'), 'load', {
    nativeEvent: { source: { width: 1920, height: 1080 } },
  });
  await fireEvent.press(screen.getByText('Rack A–14'));
  expect(onPress).toHaveBeenLastCalledWith(device, 1.7778);
});

test('loads the picture again when the content changes, even if the URL stays the same', async () => {
  const seePicture = () => JSON.stringify(screen.getByTestId('device-picture').props.source);
  await render(<DeviceListItem device={{ ...online, display }} onPress={jest.fn()} />);
  const before = seePicture();
  await screen.rerender(
    <DeviceListItem device={{ ...online, display: { ...display, image_id: 2 } }} onPress={jest.fn()} />,
  );
  expect(seePicture()).not.toBe(before);
});

test('with `onImagePress`, the picture is a separate button if there is one', async () => {
  const handlers = { onPress: jest.fn(), onImagePress: jest.fn() };
  await render(<DeviceListItem device={{ ...online, display }} {...handlers} />);
  await fireEvent.press(screen.getByLabelText('Rack A–14'));
  expect(handlers.onPress).not.toHaveBeenCalled();

  await screen.rerender(<DeviceListItem device={online} {...handlers} />);
  expect(screen.queryByLabelText('Rack A–14')).toBeNull();
});
