import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { QueryWrapper } from '@/core/queries/query-client.fixture';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { useRenameTemplate } from './template-changes';
import { useBatchDeleteTemplates } from './use-batch-delete-templates';
import { useTemplateDetail } from './use-template-detail';
import { useTemplateList } from './use-template-list';

const mockGet = jest.fn();
const mockDelete = jest.fn();
jest.mock('@/shell/services/services', () => ({
  httpClient: { get: (url: string) => mockGet(url), delete: () => mockDelete(), put: async () => ({}) },
  baseErrorHandler: () => {},
}));

const wrapper = ({ children }: { children: ReactNode }) => (
  <UIKitProvider>
    <QueryWrapper>{children}</QueryWrapper>
  </UIKitProvider>
);

const templates = ['a', 'b'].map((id) => ({ template_id: id, name: `Template ${id}` }));
const page = { data: { data: templates, pagination: { page: 1, limit: 20, total: 2 } } };

async function openList() {
  mockGet.mockResolvedValue(page);
  const { result } = await renderHook(() => useTemplateList(), { wrapper });
  await waitFor(() => expect(result.current.allData).toEqual(templates));
  return result;
}

test('useTemplateDetail returns the template from a cached list until its own request succeeds', async () => {
  await openList();
  mockGet.mockReturnValue(new Promise(() => {}));
  const options = { templateId: 'b', queryOptions: { staleTime: Number.POSITIVE_INFINITY } };
  const { result } = await renderHook(() => useTemplateDetail(options), { wrapper });
  expect(mockGet).toHaveBeenLastCalledWith('/templates/b');
  expect(result.current.data?.name).toBe('Template b');
});

test('updates the name of a renamed template in all caches, even when refetching fails', async () => {
  const list = await openList();
  mockGet.mockReturnValue(new Promise(() => {}));
  const { result: detail } = await renderHook(() => useTemplateDetail({ templateId: 'b' }), { wrapper });
  const { result } = await renderHook(() => useRenameTemplate('b'), { wrapper });
  mockGet.mockRejectedValue({ statusCode: 500, message: 'broken' });
  await act(() => result.current.mutateAsync('Gate'));
  expect([detail.current.data?.name, list.current.allData[1]?.name]).toEqual(['Gate', 'Gate']);
});

test('removes templates from the cached list after a successful deletion, even when refetching fails', async () => {
  const list = await openList();
  const { result } = await renderHook(useBatchDeleteTemplates, { wrapper });
  const refusal = { statusCode: 403, message: 'not yours' };
  mockDelete.mockRejectedValue(refusal);
  await act(() => expect(result.current.deleteTemplates(['a'])).rejects.toBe(refusal));
  expect(list.current.total).toBe(2);

  mockDelete.mockResolvedValue({ data: '' });
  mockGet.mockRejectedValue({ statusCode: 500, message: 'broken' });
  await act(() => result.current.deleteTemplates(['a']));
  expect([list.current.allData, list.current.isError]).toEqual([[templates[1]], true]);
});
