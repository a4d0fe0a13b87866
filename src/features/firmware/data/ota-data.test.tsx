import { act, renderHook } from '@testing-library/react-native';
import { QueryWrapper, queryClient } from '@/core/queries/query-client.fixture';
import type { OtaUpgradeResource } from '@/domain/ota/ota-upgrade-resource';
import { httpClient } from '@/shell/services/services';
import { fetchAllOtaSubtasks } from './fetch-all-ota-subtasks';
import { groupOtaTasksByLocalDate, toOtaTaskSummary } from './ota-task-groups';
import { useOtaRetryBlocklist } from './use-ota-retry-blocklist';
import { resolveOtaUpgradePollingInterval } from './use-ota-upgrades';

test('fetches all pages of subtasks, and rejects when a page is missing', async () => {
  const get = jest.spyOn(httpClient, 'get');
  const givePages = (total: number | undefined, ...sizes: number[]) => {
    for (const size of sizes) {
      const data = { data: Array(size).fill({}), pagination: { total } };
      get.mockResolvedValueOnce({ data, status: 200 } as never);
    }
  };
  givePages(150, 100, 50);
  expect(await fetchAllOtaSubtasks('7')).toMatchObject({ subtasks: { length: 150 }, total: 150 });
  expect(get).toHaveBeenLastCalledWith('/tasks/7/subtasks', { params: { page: 2, limit: 100 } });
  givePages(0, 0);
  expect(await fetchAllOtaSubtasks('7')).toEqual({ subtasks: [], total: 0 });
  givePages(undefined, 3);
  expect(await fetchAllOtaSubtasks('7')).toMatchObject({ subtasks: { length: 3 } });
  givePages(150, 100, 0);
  await expect(fetchAllOtaSubtasks('7')).rejects.toThrow('OTA 子任务分页提前结束');
});

test.each([
  ['waiting', true, true, 10_000],
  ['upgrading', true, true, 10_000],
  ['failed', true, true, false],
  ['waiting', false, true, false],
  ['waiting', true, false, false],
])(
  'with a row that is %s, list focused: %s, app active: %s, the polling interval is %s',
  (ota_status, isFocused, isActive, interval) => {
    const rows = [{ device_id: '1', ota_status, can_upgrade_now: false }] as OtaUpgradeResource[];
    expect(resolveOtaUpgradePollingInterval(rows, isFocused, isActive)).toBe(interval);
  },
);

test('groups tasks by day and summarizes their counts', () => {
  const at = (year: number, month: number, day: number) => ({
    task_id: year,
    status: 'finished',
    created_at: new Date(year, month - 1, day, 23, 59).getTime() / 1000,
  });
  const tasks = [at(2027, 3, 9), at(2027, 3, 8), at(2026, 3, 8), at(2026, 3, 8)];
  const groups = groupOtaTasksByLocalDate(tasks, new Date(2027, 2, 9));
  expect(groups.map(({ title, tasks: own }) => [title, own.length])).toEqual([
    ['today', 1],
    ['03/08', 1],
    ['03/08', 2],
  ]);
  expect(toOtaTaskSummary({ subtask_count: 1, failure_count: 0 })).toEqual({
    kind: 'single',
    successCount: '—',
    failureCount: 0,
  });
  expect(toOtaTaskSummary({}).kind).toBe('unknown');
});

test('keeps the blocked devices of each task until the session ends, even when the page unmounts', async () => {
  const open = (taskId: string) => renderHook(() => useOtaRetryBlocklist(taskId), { wrapper: QueryWrapper });
  const page = await open('1');
  await act(() => page.result.current.blockRetryDevices(['a', 'b', 'a']));
  await page.unmount();
  page.result.current.resolveRetryDevices(['a', 'b'], ['b', 'c']);
  expect((await open('1')).result.current.blockedRetryDeviceIds).toEqual(['b', 'c']);
  expect((await open('2')).result.current.blockedRetryDeviceIds).toEqual([]);

  // Ends the session. A late result must not create a list in the next one.
  queryClient.clear();
  page.result.current.resolveRetryDevices([], ['d']);
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
});
