import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { createQueryClient } from '@/core/queries/query-client';
import { useDeviceSearchFields } from './use-device-search-fields';

const mockGet = jest.fn();
jest.mock('@/shell/services/services', () => ({ httpClient: { get: () => mockGet() } }));

test('offers what the server can search for, in words where there are some', async () => {
  const fields = [
    { field_name: 'status', field_type: 'enum', enum_values: ['gateway_revoked', 'rebooting'] },
    { field_name: 'model', field_type: 'text', enum_values: ['TD412A'] },
  ];
  mockGet.mockResolvedValue({ data: { data: fields } });
  const client = createQueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { result } = await renderHook(useDeviceSearchFields, { wrapper });
  expect(result.current.statusOptions).toEqual([{ label: 'All', value: 'all' }]);

  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  expect(result.current.statusOptions.map(({ label }) => label)).toEqual([
    'All',
    'Gateway revoked',
    'rebooting',
  ]);
  expect(result.current.modelOptions).toEqual([]);
  client.clear();
});
