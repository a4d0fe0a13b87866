import { renderHook, waitFor } from '@testing-library/react-native';
import { QueryWrapper } from '@/core/queries/query-client.fixture';
import { useDeviceSearchFields } from './use-device-search-fields';

const mockGet = jest.fn();
jest.mock('@/shell/services/services', () => ({ httpClient: { get: () => mockGet() } }));

test('returns the options of enum fields, with translated labels for known statuses', async () => {
  const fields = [
    { field_name: 'status', field_type: 'enum', enum_values: ['gateway_revoked', 'rebooting'] },
    { field_name: 'model', field_type: 'text', enum_values: ['TD412A'] },
  ];
  let answer = (_response: object) => {};
  mockGet.mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const { result } = await renderHook(useDeviceSearchFields, { wrapper: QueryWrapper });
  expect(result.current.statusOptions).toEqual([{ label: 'All', value: 'all' }]);

  answer({ data: { data: fields } });
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  expect(result.current.statusOptions.map(({ label }) => label)).toEqual([
    'All',
    'Gateway revoked',
    'rebooting',
  ]);
  expect(result.current.modelOptions).toEqual([]);
});
