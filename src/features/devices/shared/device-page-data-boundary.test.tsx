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

/** Minimum duration of a load and the time to render it, in milliseconds. */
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

describe('a device in the store', () => {
  beforeEach(() => useDevicesStore.getState().addDevice(known));

  it('is shown immediately, and updated when the server has responded', async () => {
    await open();
    expect(screen.getByText('Old door')).toBeTruthy();
    await pass(LOADED);
    expect(screen.getByText('Door')).toBeTruthy();
    expect(page.isDeviceDetailFetching).toBe(false);
  });

  it('is not fetched with "if-missing", and the page shows later changes in the store', async () => {
    await open('if-missing');
    await act(() => page.updateDeviceModel({ name: 'New door' }));
    expect(screen.getByText('New door')).toBeTruthy();
    expect(server).not.toHaveBeenCalled();
  });

  it('stays unchanged when an update would make it invalid', async () => {
    await open('if-missing');
    expect(() => page.updateDeviceModel({ sn: 5 as never })).toThrow('Validation failed: [');
    expect(getStored()?.sn).toBe(DEVICE.sn);
  });

  it.each([
    { status: 404, isKept: false },
    { status: 403, isKept: true },
  ])('is not shown after a $status response; kept in the store: $isKept', async ({ status, isKept }) => {
    server.mockImplementation(refuse(status, `Refused: ${status}`));
    await open();
    await pass(LOADED);
    expect(screen.getAllByText(`Refused: ${status}`).length).toBeGreaterThan(0);
    expect(screen.queryByText('Retry')).toBeNull();
    expect(!!getStored()).toBe(isKept);
  });

  it('is still shown after a server error', async () => {
    server.mockImplementation(refuse(500, 'Refused: 500'));
    await open();
    await pass(LOADED);
    expect(screen.getByText('Old door')).toBeTruthy();
  });
});

it('a device that is not in the store shows the loading page for at least 200 ms', async () => {
  await open('if-missing');
  await pass(199);
  expect(isLoading()).toBe(true);
  await pass(LOADED - 199);
  expect([isLoading(), getStored()?.name]).toEqual([false, 'Door']);
});

it('a failed load shows its error on the page and in a toast, and can be retried', async () => {
  server.mockImplementationOnce(refuse(500, 'Refused: 500'));
  await open('if-missing');
  await pass(LOADED);
  expect([isLoading(), screen.getAllByText('Refused: 500').length]).toEqual([false, 2]);
  await fireEvent.press(screen.getByText('Retry'));
  await pass(LOADED);
  expect(screen.getByText('Door')).toBeTruthy();
});

it('values missing from the response stay in the store, except for the picture', async () => {
  const wifiStatus = { ssid: 'Office', connectStatus: 2 };
  useDevicesStore.getState().addDevice({ ...known, wifiStatus });
  server.mockImplementation(answer({ ...DEVICE, telemetry: { battery: 50 }, display: null }));
  await open();
  await pass(LOADED);
  expect(getStored()).toMatchObject({ battery: 50, wifiStatus });
  expect(getStored()?.display).toBeUndefined();
});

it('a page that opens again does not overwrite newer values in the store with the cached response', async () => {
  await open();
  await pass(LOADED);
  await act(() => page.updateDeviceModel({ firmwareVersion: 'v9' }));
  await testRouter.push('/');
  await pass(0);
  expect(getStored()?.firmwareVersion).toBe('v9');
});

it('a response that is not a device counts as an error', async () => {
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

  it('get the new record without a refetch, and keep `dataUpdatedAt` and `isInvalidated`', async () => {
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
