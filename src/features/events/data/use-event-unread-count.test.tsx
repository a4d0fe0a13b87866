import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryWrapper, queryClient } from '@/core/queries/query-client.fixture';
import { httpClient } from '@/shell/services/services';
import { useEventUnreadCount } from './use-event-unread-count';

jest.mock('@/shell/services/services', () => ({ httpClient: { get: jest.fn() } }));
let mockFocus = () => {};
jest.mock('expo-router', () => ({
  useFocusEffect: (effect: () => void) => {
    mockFocus = effect;
  },
}));
const get = jest.mocked(httpClient.get);

async function renderCount(count: number) {
  get.mockResolvedValue({ data: { unread_counts: count } });
  const { result } = await renderHook(useEventUnreadCount, { wrapper: QueryWrapper });
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  return result;
}

it.each([
  [0, undefined],
  [99, '99'],
  [100, '99+'],
])('%i unread events show the badge %j', async (count, badge) => {
  const result = await renderCount(count);
  await waitFor(() => expect(result.current.badgeText).toBe(badge));
});

it('refetches the count when the screen gets focus after a minute, and shows no badge when that fails', async () => {
  const result = await renderCount(7);
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now + 59_000);
  mockFocus();
  expect(get).toHaveBeenCalledTimes(1);

  clock.mockReturnValue(now + 61_000);
  get.mockRejectedValue({ statusCode: 500, message: 'no' });
  await act(async () => mockFocus());
  expect(get).toHaveBeenCalledTimes(2);
  await waitFor(() => expect(result.current).toEqual({ badgeText: undefined, isError: true }));
});
