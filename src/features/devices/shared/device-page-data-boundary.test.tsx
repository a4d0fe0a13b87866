import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { act, fireEvent, renderRouter, screen, testRouter } from 'expo-router/testing-library';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceResource } from '@/domain/device/device-resource';
import { createDeviceResourceFixture } from '@/domain/device/device-resource-fixtures';
import { deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { answer, Providers, pass, refuse, signIn } from '@/shell/screen.fixture';
import { Text } from '@/ui/kit/text';
import type { DevicePageDataOptions } from '../data/use-device-page-data';
import { DevicePageDataBoundary, type ReadyDevicePageData } from './device-page-data-boundary';

const DEVICE = createDeviceResourceFixture({ device_id: 'd1', name: 'Door' });
const known = { deviceId: 'd1', sn: DEVICE.sn, name: 'Old door', display: { image_id: 1 } };

const server = jest.fn();

let queryClient: QueryClient;
let page: ReadyDevicePageData;
let options: DevicePageDataOptions;

function Page() {
  queryClient = useQueryClient();
  return (
    <DevicePageDataBoundary
      deviceId="d1"
      fallbackTitle="Device"
      notFoundMessage="Nobody knows it"
      {...options}
    >
      {(data) => {
        page = data;
        return <Text>{data.deviceModel.name}</Text>;
      }}
    </DevicePageDataBoundary>
  );
}

/** The shortest load, and the moment until it is drawn. */
const LOADED = 201;
const open = async (fetchMode: DevicePageDataOptions['fetchMode'] = 'always') => {
  options = { fetchMode };
  await renderRouter({ _layout: Providers, index: Page });
  await pass(0);
};
const getStored = () => useDevicesStore.getState().getDeviceInfo('d1');
const isLoading = () => screen.queryByLabelText('Loading...') !== null;

beforeEach(async () => {
  await signIn(server);
  server.mockReset().mockImplementation(answer(DEVICE));
  useDevicesStore.getState().resetDevices();
});

describe('a device the app knows', () => {
  beforeEach(() => useDevicesStore.getState().addDevice(known));

  it('is shown at once, and as the server tells it a moment later', async () => {
    await open();
    expect(screen.getByText('Old door')).toBeTruthy();
    await pass(LOADED);
    expect(screen.getByText('Door')).toBeTruthy();
    expect(page.isDeviceDetailFetching).toBe(false);
  });

  it('is not asked for when the page needs no news, and follows what is learnt of it', async () => {
    await open('if-missing');
    await act(() => page.updateDeviceModel({ name: 'New door' }));
    expect(screen.getByText('New door')).toBeTruthy();
    expect(server).not.toHaveBeenCalled();
  });

  it('refuses an edit that would leave it invalid', async () => {
    await open('if-missing');
    expect(() => page.updateDeviceModel({ sn: 5 as never })).toThrow('Validation failed: [');
    expect(getStored()?.sn).toBe(DEVICE.sn);
  });

  it.each([
    { status: 404, isKept: false },
    { status: 403, isKept: true },
  ])('is gone from the page at a $status; still known elsewhere: $isKept', async ({ status, isKept }) => {
    server.mockImplementation(refuse(status, `Refused: ${status}`));
    await open();
    await pass(LOADED);
    expect(screen.getAllByText(`Refused: ${status}`).length).toBeGreaterThan(0);
    expect(screen.queryByText('Retry')).toBeNull();
    expect(!!getStored()).toBe(isKept);
  });

  it('stays when the server has trouble', async () => {
    server.mockImplementation(refuse(500, 'Refused: 500'));
    await open();
    await pass(LOADED);
    expect(screen.getByText('Old door')).toBeTruthy();
  });
});

it('a device the app does not know loads for 200 ms at least', async () => {
  await open('if-missing');
  await pass(199);
  expect(isLoading()).toBe(true);
  await pass(LOADED - 199);
  expect([isLoading(), getStored()?.name]).toEqual([false, 'Door']);
});

it('a device that cannot be loaded says why, also in a toast, and can be asked for again', async () => {
  server.mockImplementationOnce(refuse(500, 'Refused: 500'));
  await open('if-missing');
  await pass(LOADED);
  expect([isLoading(), screen.getAllByText('Refused: 500').length]).toEqual([false, 2]);
  await fireEvent.press(screen.getByText('Retry'));
  await pass(LOADED);
  expect(screen.getByText('Door')).toBeTruthy();
});

it('what the server lacks leaves what the device told; only the picture goes', async () => {
  const wifiStatus = { ssid: 'Office', connectStatus: 2 };
  useDevicesStore.getState().addDevice({ ...known, wifiStatus });
  server.mockImplementation(answer({ ...DEVICE, telemetry: { battery: 50 }, display: null }));
  await open();
  await pass(LOADED);
  expect(getStored()).toMatchObject({ battery: 50, wifiStatus });
  expect(getStored()?.display).toBeUndefined();
});

it('a page opened again does not undo what was learnt since', async () => {
  await open();
  await pass(LOADED);
  await act(() => page.updateDeviceModel({ firmwareVersion: 'v9' }));
  await testRouter.push('/');
  await pass(0);
  expect(getStored()?.firmwareVersion).toBe('v9');
});

it('an answer that is no device is a failure', async () => {
  server.mockImplementation(answer('<html>Welcome to this hotel</html>'));
  await open();
  await pass(LOADED);
  expect([screen.getAllByText('Failed to load').length, getStored()]).toEqual([2, undefined]);
});

describe('cached lists', () => {
  const buildList = (...rows: Partial<DeviceResource>[]) => ({
    pages: [{ data: { data: [{ device_id: 'x', sn: 'x' }] } }, { data: { data: rows } }, { data: '<html>' }],
    pageParams: [1, 2, 3],
  });
  const keyOf = (list: string[]) => [...list, '/devices/search', 'post', 20];
  const getRow = (key: string[]) =>
    (queryClient.getQueryData(keyOf(key)) as ReturnType<typeof buildList>).pages[1]?.data;

  it('show the newest record without being loaded, as old and as outdated as they were', async () => {
    await open('if-missing');
    const [main, selection, other] = [deviceQueryKeys.mainList(), deviceQueryKeys.selectionList(), ['other']];
    const row = { device_id: 'd1', name: 'Old door', display: { image_id: 1 }, extra: 1 };
    queryClient.setQueryData(keyOf(main), buildList(row), { updatedAt: 5 });
    queryClient.setQueryData(keyOf(selection), buildList({ sn: DEVICE.sn, name: 'Old door' }), {
      updatedAt: 6,
    });
    const ofGateway = ['gateway-devices', '/gateways/9/devices/search'];
    queryClient.setQueryData(ofGateway, buildList(row));
    const untouched = buildList({ device_id: '', sn: '' });
    queryClient.setQueryData(keyOf(other), untouched);
    void queryClient.invalidateQueries({ queryKey: main });
    server.mockImplementation(answer({ ...DEVICE, display: undefined }));
    await pass(LOADED);

    await act(() => void page.refetchDeviceDetail());
    await pass(LOADED);
    expect(getRow(main)).toEqual({ data: [{ ...DEVICE, extra: 1, display: undefined }] });
    expect(getRow(selection)).toMatchObject({ data: [{ name: 'Door' }] });
    expect(queryClient.getQueryData(ofGateway)).toMatchObject({
      pages: [{}, { data: { data: [{ name: 'Door' }] } }, {}],
    });
    expect(queryClient.getQueryData(keyOf(other))).toBe(untouched);
    expect(queryClient.getQueryState(keyOf(main))).toMatchObject({ dataUpdatedAt: 5, isInvalidated: true });
    expect(queryClient.getQueryState(keyOf(selection))).toMatchObject({
      dataUpdatedAt: 6,
      isInvalidated: false,
    });
    expect(server.mock.calls.map(([{ url }]) => url)).toEqual(['/devices/d1', '/devices/d1']);
  });
});
