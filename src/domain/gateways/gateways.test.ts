import { deviceDisplayStatusFixtures } from '../device/device-resource-fixtures';
import type { SearchFieldDefinition } from '../search/search-fields';
import { getGatewayDeviceBatchActionSummary } from './gateway-device-batch';
import {
  buildGatewayDeviceSearchFilters,
  getGatewayDeviceFilterOptions,
  normalizeGatewayDeviceSearchCriteria,
  normalizeGatewayDeviceStatusFilter,
} from './gateway-device-filters';
import { getGatewayDeviceStatsFromDetail, getGatewayDeviceStatsFromDevices } from './gateway-device-stats';
import { getAvailableGatewayDisplayStatus, getGatewayDisplayStatus } from './gateway-display-status';
import { getGatewayNetworkFieldValueTextKey, getGatewayNetworkPresentation } from './gateway-network';
import { getGatewayNodeDeviceNetworkPresentation } from './gateway-node-device';
import type { GatewayResource } from './gateway-resource';
import { mergeGatewayPages, toGatewaySelectOptions } from './gateway-select-options';
import {
  GATEWAY_USAGE_BYTES_PER_GB as GB,
  getGatewayUsagePresentation,
  GATEWAY_USAGE_BYTES_PER_MB as MB,
} from './gateway-usage';

const createGateway = (overrides: Partial<GatewayResource> = {}): GatewayResource => ({
  gateway_id: 'g-1',
  sn: '3125000000010000',
  ...overrides,
});

it('prefers a reboot to the server status, and the server status to the individual statuses', () => {
  const silent = { activation_status: 'active', online_status: 'online' };
  expect(getGatewayDisplayStatus({ running_status: 'rebooting', status: 'offline' })).toBe('rebooting');
  expect(getGatewayDisplayStatus({ status: 'alarm', activation_status: 'revoked' })).toBe('alarm');
  expect(getGatewayDisplayStatus({ ...silent, status: 'unbound' })).toBe('unknown');
  expect(getGatewayDisplayStatus({ ...silent, alarm_status: 'normal' })).toBe('online');
  expect(getAvailableGatewayDisplayStatus(silent)).toBe('online');
  expect(getAvailableGatewayDisplayStatus({})).toBe('unknown');
});

describe('gateway network', () => {
  const present = (network: GatewayResource['network']) => getGatewayNetworkPresentation({ network });

  it('is summarized by the first summary field with a value', () => {
    const wan = present({ active_link: 'wan', wan_type: 'modem', wan_ip: ' 10.0.0.2 ', wan_gw: '--' });
    expect(wan).toMatchObject({ activeLink: 'wan', summary: '10.0.0.2', summaryFieldKey: 'wanIp' });
    expect(wan.fields.map(({ key, value }) => [key, value])).toEqual([
      ['wanType', undefined],
      ['wanIp', '10.0.0.2'],
      ['wanMask', undefined],
      ['wanGateway', undefined],
      ['wanPrimaryDns', undefined],
      ['wanSecondaryDns', undefined],
    ]);
    expect(
      present({ active_link: 'wlan', wlan_type: 'sta', wlan_ssid: 'Office', wlan_addr: '10.0.0.3' }),
    ).toMatchObject({ summary: 'Office', summaryFieldKey: 'wlanSsid' });
    expect(present({ active_link: 'cellular', cellular_ip: '0.0.0.0', imei: '86' })).toMatchObject({
      summary: '86',
      summaryFieldKey: 'imei',
    });
  });

  it('has no summary without values, and no fields without an active link', () => {
    const wan = present({ active_link: 'wan', wan_ip: '0.0.0.0' });
    expect([wan.summary, wan.summaryFieldKey]).toEqual([undefined, undefined]);
    expect(present({ wan_ip: '10.0.0.2' })).toEqual({ fields: [] });
    expect(present(undefined)).toEqual({ fields: [] });
  });

  it('translates only the connection types', () => {
    expect(getGatewayNetworkFieldValueTextKey({ key: 'wanType', value: 'dhcp' })).toBe(
      'gateway.network.wanType.dhcp',
    );
    expect(getGatewayNetworkFieldValueTextKey({ key: 'wlanSsid', value: 'ap' })).toBeUndefined();
  });
});

it.each([
  [GB / 2, 2 * GB, { usedText: '0.5', totalText: '2', unit: 'GB', percent: 25 }],
  [300 * MB, 512 * MB, { usedText: '300', totalText: '512', unit: 'MB', percent: 59 }],
  [256, 512, { usedText: '256', totalText: '512', unit: 'MB', percent: 50 }],
  [600, 512, { usedText: '600', totalText: '512', unit: 'MB', percent: 100 }],
  [1, 0, null],
  [undefined, 512, null],
])('shows the usage of %p of %p', (used, total, presentation) => {
  expect(getGatewayUsagePresentation(used, total)).toEqual(presentation);
});

it('counts devices in total and by status', () => {
  const each = (count: number | null) => ({
    online: count,
    offline: count,
    alarm: count,
    inactive: count,
    revoked: count,
  });
  expect(getGatewayDeviceStatsFromDetail({ device_count: 7 })).toEqual({ total: 7, ...each(null) });
  expect(getGatewayDeviceStatsFromDetail({ device_count: 0 })).toEqual({ total: 0, ...each(0) });
  expect(getGatewayDeviceStatsFromDetail({})).toEqual({ total: null, ...each(null) });
  const device_status_counts = { total: 3, by_status: { online: 2 } };
  const told = { total: 3, ...each(0), online: 2 };
  expect(getGatewayDeviceStatsFromDetail({ device_status_counts, device_count: 9 })).toEqual(told);
  const devices = [{ status: 'online' }, { status: 'online' }, { status: 'unbound' }];
  expect(getGatewayDeviceStatsFromDevices(devices)).toEqual(told);
});

it('shows the signal of online devices only', () => {
  const { loraBoundOnline } = deviceDisplayStatusFixtures;
  const device = { ...loraBoundOnline, signal_level: undefined };
  expect(getGatewayNodeDeviceNetworkPresentation(device)).toEqual({
    displayStatus: 'online',
    signalLevel: 'good',
    rssi: -82,
    snr: 4,
  });
  expect(getGatewayNodeDeviceNetworkPresentation({ ...device, status: 'offline' })).toEqual({
    displayStatus: 'offline',
    signalLevel: 'none',
    rssi: null,
    snr: null,
  });
});

describe('device filters', () => {
  const field = (
    field_name: string,
    allowed_ops: string[],
    enum_values: string[],
  ): SearchFieldDefinition => ({
    field_name,
    field_type: 'enum',
    allowed_ops,
    enum_values,
    is_searchable: true,
    is_sortable: false,
  });

  it('offer only the values that the server can search for', () => {
    const fallback = {
      statuses: ['online', 'offline', 'alarm', 'inactive', 'revoked'],
      signalLevels: ['good', 'medium', 'poor'],
    };
    expect(getGatewayDeviceFilterOptions()).toEqual(fallback);
    expect(getGatewayDeviceFilterOptions([])).toEqual(fallback);
    const status = field('status', ['eq'], ['offline', 'online', 'unbound']);
    const level = field('signal_level', ['in'], ['none', 'good']);
    expect(getGatewayDeviceFilterOptions([status, level])).toEqual({
      statuses: ['online', 'offline'],
      signalLevels: ['good', 'none'],
    });
    expect(getGatewayDeviceFilterOptions([{ ...status, allowed_ops: ['in'] }]).statuses).toEqual([]);
  });

  it('drop criteria that are no longer offered', () => {
    const criteria = {
      searchKey: 'x',
      status: 'alarm' as const,
      signalLevels: ['poor' as const, 'good' as const],
    };
    const options = { statuses: ['online' as const], signalLevels: ['good' as const] };
    expect(normalizeGatewayDeviceSearchCriteria(criteria, options)).toEqual({
      searchKey: 'x',
      status: 'all',
      signalLevels: ['good'],
    });
  });

  it.each([
    [' 3106000000a10000 ', { field: 'sn', operator: 'eq', value: '3106000000A10000' }],
    ['3106000000a1000', { field: 'name', operator: 'like', value: '3106000000a1000' }],
    ['3106000000g10000', { field: 'name', operator: 'like', value: '3106000000g10000' }],
  ])('search for %p by serial number if it is one, otherwise by name', (searchKey, condition) => {
    const filters = buildGatewayDeviceSearchFilters({ searchKey, status: 'all', signalLevels: [] });
    expect(filters).toEqual({ logic: 'and', conditions: [condition] });
  });

  it('are undefined when every device matches', () => {
    expect(
      buildGatewayDeviceSearchFilters({ searchKey: ' ', status: 'all', signalLevels: [] }),
    ).toBeUndefined();
  });

  it('read the status from a route parameter', () => {
    expect(
      [['alarm', 'online'], 'revoked', 'unbound', undefined].map(normalizeGatewayDeviceStatusFilter),
    ).toEqual(['alarm', 'revoked', 'all', 'all']);
  });
});

it('reports the error of the given device after a failed batch, otherwise the first error', () => {
  const results = { total: 3, success: 1, failed: 2 };
  const errors = ['a', 'b'].map((id) => ({ field: 'device_id', field_value: id, message: `failed.${id}` }));
  const summary = (id?: string, list = errors) =>
    getGatewayDeviceBatchActionSummary({ success: ['c'], errors: list, results }, id).failureMessage;
  expect([summary('b'), summary(), summary('b', [])]).toEqual(['failed.b', 'failed.a', 'error.updateFailed']);
  expect(getGatewayDeviceBatchActionSummary({ success: ['c'], errors })).toMatchObject({
    successCount: 1,
    failedCount: 2,
  });
  const succeeded = { success: ['a'], errors: [], results: { total: 1, success: 1, failed: 0 } };
  expect(getGatewayDeviceBatchActionSummary(succeeded)).toStrictEqual({ successCount: 1, failedCount: 0 });
});

it('builds gateway options and merges pages without duplicates', () => {
  const first = createGateway({ name: 'Hall', online_status: 'online', device_count: 2 });
  const second = createGateway({ sn: 'B', gateway_id: '' });
  expect(toGatewaySelectOptions([first, second], 'gateway_id')).toEqual([
    { label: 'Hall', value: 'g-1', displayStatus: 'online', deviceCount: 2 },
  ]);
  const current = [first];
  expect(mergeGatewayPages(current, [createGateway()])).toBe(current);
  expect(mergeGatewayPages(current, [second, second])).toEqual([first, second]);
});
