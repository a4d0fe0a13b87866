import {
  buildMobileDeviceListFilterConfig,
  type DeviceListFilters,
  MOBILE_DEVICE_EMPTY_FILTERS,
  reconcileMobileDeviceAppliedFilters,
} from './device-list-filters';

const nameLike = (value: string) => ({ field: 'name', operator: 'like', value });
const statusIs = (value: string) => ({ field: 'status', operator: 'eq', value });
const modelIn = (...value: string[]) => ({ field: 'model', operator: 'in', value });

test.each<[string, Partial<DeviceListFilters>, object[]]>([
  ['  Rack  A–14 ', {}, [nameLike('Rack  A–14')]],
  ['', { status: 'offline' }, [statusIs('offline')]],
  ['   ', { models: ['TK436B', 'TD412A'] }, [modelIn('TK436B', 'TD412A')]],
  ['Till', { status: 'alarm', models: ['TD412A'] }, [nameLike('Till'), statusIs('alarm'), modelIn('TD412A')]],
])('builds the conditions for the search text %j and the filters %j', (searchKey, filters, conditions) => {
  const config = buildMobileDeviceListFilterConfig({
    searchKey,
    filters: { ...MOBILE_DEVICE_EMPTY_FILTERS, ...filters },
  });
  expect(config).toEqual({ logic: 'and', conditions });
});

test('returns undefined when the search text is blank and no filter is set', () => {
  const filters = MOBILE_DEVICE_EMPTY_FILTERS;
  expect(buildMobileDeviceListFilterConfig({ searchKey: ' ', filters })).toBeUndefined();
});

test('removes models that are no longer offered, and returns the same object when nothing changes', () => {
  const filters = { status: 'offline', models: ['TD412A', 'TK436B'] };
  expect(reconcileMobileDeviceAppliedFilters(filters, ['TK436B', 'TD412A', 'TD527A'])).toBe(filters);
  expect(reconcileMobileDeviceAppliedFilters(filters, ['TK436B'])).toEqual({
    status: 'offline',
    models: ['TK436B'],
  });
  expect(reconcileMobileDeviceAppliedFilters(MOBILE_DEVICE_EMPTY_FILTERS, [])).toBe(
    MOBILE_DEVICE_EMPTY_FILTERS,
  );
});
