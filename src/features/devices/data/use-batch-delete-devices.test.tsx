import type { InfiniteData } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { QueryWrapper, queryClient } from '@/core/queries/query-client.fixture';
import type { CachedPage } from '@/core/queries/use-paginated-query';
import { useDevicesStore } from '@/core/stores/devices-store';
import { type DeviceResource, getDeviceId } from '@/domain/device/device-resource';
import { deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { useBatchDeleteDevices } from './use-batch-delete-devices';

const mockDelete = jest.fn();
jest.mock('@/shell/services/services', () => ({
  httpClient: { delete: (...request: unknown[]) => mockDelete(...request) },
}));

beforeEach(() => {
  useDevicesStore.getState().setDevices([{ deviceId: 'a' }, { deviceId: 'b' }, { deviceId: 'c' }]);
  for (const id of ['a', 'b', 'c']) queryClient.setQueryData(deviceQueryKeys.detail(id), { device_id: id });
  const rows = ['a', 'b', 'c'].map((id) => ({ device_id: id }));
  queryClient.setQueryData(deviceQueryKeys.mainList(), { pages: [{ data: { data: rows } }] });
});

const knownIds = () => useDevicesStore.getState().devices.map(({ deviceId }) => deviceId);
const cachedIds = () => ['a', 'b', 'c'].filter((id) => queryClient.getQueryData(deviceQueryKeys.detail(id)));
const listedIds = () => {
  const list = queryClient.getQueryData<InfiniteData<CachedPage<DeviceResource>>>(deviceQueryKeys.mainList());
  return list?.pages[0]?.data?.data?.map(getDeviceId);
};
const isListStale = () => queryClient.getQueryState(deviceQueryKeys.mainList())?.isInvalidated;

test('removes successfully deleted devices from the store and the cache, and keeps the others', async () => {
  const reply = { success: ['a', 'c'], errors: [], results: { total: 3, success: 2, failed: 1 } };
  mockDelete.mockResolvedValue({ data: reply });
  const { result } = await renderHook(useBatchDeleteDevices, { wrapper: QueryWrapper });
  await act(async () => expect(await result.current.deleteDevices(['a', 'b', 'c'])).toBe(reply));

  expect(mockDelete).toHaveBeenCalledWith('/devices/batch', { data: { device_ids: ['a', 'b', 'c'] } });
  expect([knownIds(), cachedIds(), listedIds(), isListStale()]).toEqual([['b'], ['b'], ['b'], true]);
});

test('a failed request leaves the store and the cache unchanged', async () => {
  const refusal = { statusCode: 500, message: 'no' };
  mockDelete.mockRejectedValue(refusal);
  const { result } = await renderHook(useBatchDeleteDevices, { wrapper: QueryWrapper });
  await act(() => expect(result.current.deleteDevices(['a'])).rejects.toBe(refusal));
  expect([knownIds(), cachedIds(), isListStale()]).toEqual([['a', 'b', 'c'], ['a', 'b', 'c'], false]);
});
