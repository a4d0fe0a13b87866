import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryWrapper, queryClient } from '@/core/queries/query-client.fixture';
import type { EventResource } from '@/domain/events/event-resource';
import { EVENT_LIST_EMPTY_FILTERS, type MobileEventFilters } from './event-filters';
import { useEventActions } from './use-event-actions';
import { useEventList } from './use-event-list';

const mockPost = jest.fn();
jest.mock('@/shell/services/services', () => ({
  httpClient: { post: (url: string, body: object) => mockPost(url, body) },
}));
const mockToast = { success: jest.fn(), error: jest.fn(), info: jest.fn() };
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => mockToast }));

const createEvents = (count: number): EventResource[] =>
  Array.from({ length: count }, (_, index) => ({
    event_id: index + 1,
    event_type: 'event.status.offline',
    checked: false,
    created_at: 1_700_000_000 - index,
  }));
const page = (data: EventResource[], cursor = '') => ({
  data: { data, pagination: { cursor, has_more: cursor !== '' } },
});

const renderList = (filters: Partial<MobileEventFilters> = {}) => {
  const appliedFilters = { ...EVENT_LIST_EMPTY_FILTERS, ...filters };
  return renderHook(() => useEventList({ appliedFilters }), { wrapper: QueryWrapper });
};

test('a page that repeats the previous cursor counts as a failed load, which can be retried', async () => {
  mockPost.mockResolvedValueOnce(page(createEvents(20), 'b'));
  const { result } = await renderList();
  await waitFor(() => expect(result.current.hasMore).toBe(true));

  mockPost.mockResolvedValueOnce(page(createEvents(20), 'b'));
  await act(() => result.current.loadMore());
  expect(result.current).toMatchObject({ isLoadMoreError: true, events: { length: 20 } });

  const more = createEvents(25).slice(19);
  mockPost.mockResolvedValueOnce(page(more));
  await act(() => result.current.retryLoadMore());
  expect(result.current).toMatchObject({ isLoadMoreError: false, hasMore: false, events: { length: 25 } });
  expect(mockPost.mock.calls.map(([, body]) => body.pagination.cursor)).toEqual(['', 'b', 'b']);
});

test('a read event disappears from lists of unread events, and lists that are still loading start again', async () => {
  const events = createEvents(3);
  mockPost.mockResolvedValue(page(events));
  const { result: everything } = await renderList();
  const { result: unread } = await renderList({ status: 'unread' });
  await waitFor(() => expect(unread.current.events).toHaveLength(3));
  const { result: actions } = await renderHook(useEventActions, { wrapper: QueryWrapper });

  mockPost.mockReturnValueOnce(new Promise(() => {}));
  const { result: late } = await renderList({ status: 'read' });
  mockPost.mockImplementation(async (url) => (url === '/events/2/check' ? {} : page([])));
  await act(async () => actions.current.checkEvent(2));
  await waitFor(() => expect(late.current.isEmpty).toBe(true));
  expect(everything.current.events).toEqual([
    events[0],
    { ...events[1], checked: true, checked_type: 'manual' },
    events[2],
  ]);
  expect(unread.current.events).toEqual([events[0], events[2]]);
  expect(mockPost).toHaveBeenCalledTimes(5);

  mockPost.mockReturnValueOnce(new Promise(() => {}));
  await act(async () => void unread.current.refresh());
  await act(async () => actions.current.checkEvent(3));
  await waitFor(() => expect(unread.current.isEmpty).toBe(true));
  expect(everything.current.events).toHaveLength(3);
});

test('marks events as read in batches of 100, and keeps the result of earlier batches when one fails', async () => {
  const events = createEvents(250);
  queryClient.setQueryData(['events', 'list', 'device-gateway'], {
    pages: [page(events).data],
    pageParams: [''],
  });
  const { result } = await renderHook(useEventActions, { wrapper: QueryWrapper });
  mockPost.mockImplementationOnce(async (_url, { event_ids }) => ({ data: { success: event_ids } }));
  mockPost.mockRejectedValueOnce({ statusCode: 500, message: 'broken' });
  await act(() => result.current.batchCheckEvents(events));

  expect(mockPost.mock.calls.map(([, body]) => [body.event_ids[0], body.event_ids.length])).toEqual([
    [1, 100],
    [101, 100],
  ]);
  const cached = queryClient.getQueryData<{ pages: { data: EventResource[] }[] }>([
    'events',
    'list',
    'device-gateway',
  ]);
  expect(cached?.pages[0]?.data.filter(({ checked }) => checked)).toHaveLength(100);
  expect(mockToast.error.mock.calls).toEqual([['Failed to mark as read']]);
  expect(mockToast.success).not.toHaveBeenCalled();
});

test.each([
  [{ success: [1], errors: [{}] }, 'error', 'Some events failed to be marked as read'],
  [{ success: [1, 2] }, 'success', 'Marked as read'],
] as const)('the response %j shows the %s toast "%s"', async (reply, kind, text) => {
  const { result } = await renderHook(useEventActions, { wrapper: QueryWrapper });
  mockPost.mockResolvedValue({ data: reply });
  await act(() => result.current.batchCheckEvents(createEvents(2)));
  expect(mockToast[kind].mock.calls).toEqual([[text]]);
  await act(() => result.current.batchCheckEvents([]));
  expect(mockToast.info.mock.calls).toEqual([['No unread events to mark']]);
});
