import type { SearchFilters } from '../search/search-request';
import {
  chunkEventIds,
  getUnreadEventIds,
  reconcileCheckedEventPages,
  shouldRemoveCheckedEventFromFilter,
  summarizeBatchCheckResponses,
} from './event-check';
import {
  buildEventDetailTemplateParams,
  getEventDetailSummarySource,
  selectEventDetailTemplate,
} from './event-detail';
import { EVENT_DETAIL_TEMPLATES, KNOWN_EVENT_TYPES } from './event-detail-templates';
import type { EventResource } from './event-resource';
import { matchesEventSearchCondition } from './event-search-condition';
import {
  formatEventDateGroupLabel,
  getEventListTimePresentation,
  groupEventsByLocalDate,
} from './event-times';

const createEvent = (overrides: Partial<EventResource> = {}): EventResource => ({
  event_id: 1,
  event_type: 'event.status.offline',
  created_at: 1_700_000_000,
  ...overrides,
});

const seconds = (...date: [number, number, number, number?]) => new Date(...date).getTime() / 1000;

describe('event details', () => {
  it('has a template for every known type', () => {
    expect(Object.keys(EVENT_DETAIL_TEMPLATES).sort()).toEqual([...KNOWN_EVENT_TYPES].sort());
  });

  it.each([
    [42, 'otaAggregateFailed'],
    ['42', 'otaAggregateFailed'],
    [0, 'otaSingleFailed'],
    ['0', 'otaSingleFailed'],
    ['  ', 'otaSingleFailed'],
    [-3, 'otaSingleFailed'],
    [undefined, 'otaSingleFailed'],
  ])('describes a failed upgrade with task id %p as %s', (task_id, variant) => {
    const event = createEvent({ event_type: 'event.firmware.upgrade_failed', task_id });
    expect(selectEventDetailTemplate(event)).toMatchObject({ variant, action: 'viewOta' });
  });

  it.each([
    [' Door open ', 'Door open'],
    ['  ', 'event.door'],
    [' event.door ', 'event.door'],
    [undefined, 'event.door'],
  ])('shows an unknown event with the message %p under the title %p', (message, titleText) => {
    expect(selectEventDetailTemplate(createEvent({ event_type: 'event.door', message }))).toEqual({
      variant: 'unknown',
      titleKey: 'event.type.unknown',
      titleText,
      summaryKey: 'event.detailTemplates.unknown.summary',
      illustrateKeys: [],
      action: 'none',
    });
  });

  it('treats an event type named like an inherited object property as unknown', () => {
    expect(selectEventDetailTemplate(createEvent({ event_type: 'constructor' })).variant).toBe('unknown');
  });

  it('uses the gateway texts for gateway events, or the device texts if there are none', () => {
    expect(selectEventDetailTemplate(createEvent({ device_type: 'gateway' }))).toEqual({
      variant: 'statusOffline',
      titleKey: 'event.type.offline.gateway',
      summaryKey: 'event.detailTemplates.statusOffline.gateway.summary',
      illustrateKeys: ['event.detailTemplates.statusOffline.gateway.illustrate.checkConnection'],
      action: 'viewGateway',
    });
    const batteryLow = createEvent({ event_type: 'event.battery.low', device_type: 'gateway' });
    expect(selectEventDetailTemplate(batteryLow)).toMatchObject({
      titleKey: 'event.type.batteryLow.device',
      action: 'viewGateway',
    });
  });

  it.each([
    ['event.battery.low', { threshold: 10 }, 'batteryLow.device.criticalSummary'],
    ['event.battery.low', { threshold: 11 }, 'batteryLow.device.summary'],
    ['event.battery.low', { threshold: '10' }, 'batteryLow.device.fallbackSummary'],
    ['event.battery.low', null, 'batteryLow.device.fallbackSummary'],
    [
      'event.firmware.upgrade_failed',
      { failed_count: 1, total_count: 1 },
      'otaAggregateFailed.singleCountSummary',
    ],
    ['event.firmware.upgrade_failed', { failed_count: 2, total_count: 5 }, 'otaAggregateFailed.summary'],
    [
      'event.firmware.upgrade_failed',
      { failed_count: 3, total_count: 2 },
      'otaAggregateFailed.fallbackSummary',
    ],
    [
      'event.firmware.upgrade_failed',
      { failed_count: 0, total_count: 5 },
      'otaAggregateFailed.fallbackSummary',
    ],
  ])('summarizes %s with %j', (event_type, event_data, summary) => {
    const event = createEvent({ event_type, event_data: event_data as never, task_id: 4, name: '  ' });
    expect(getEventDetailSummarySource(event).summaryKey).toBe(`event.detailTemplates.${summary}`);
  });

  it('names the device in the summary of a failed upgrade only if its name is a string', () => {
    const event_data = { failed_count: 1, total_count: 1 };
    const event = createEvent({ event_type: 'event.firmware.upgrade_failed', task_id: 4, event_data });
    expect(getEventDetailSummarySource({ ...event, name: 7 as never }).summaryKey).toBe(
      'event.detailTemplates.otaAggregateFailed.singleCountSummary',
    );
    expect(getEventDetailSummarySource({ ...event, name: 'Hall' }).summaryKey).toBe(
      'event.detailTemplates.otaAggregateFailed.singleSummary',
    );
  });

  it('replaces values that the event does not contain with "-"', () => {
    expect(buildEventDetailTemplateParams(createEvent({ name: 'Hall', event_data: { count: 1 } }))).toEqual({
      name: 'Hall',
      affectedDeviceCount: 0,
      failedCount: '-',
      totalCount: '-',
      threshold: '-',
    });
    expect(buildEventDetailTemplateParams(createEvent({ event_data: { count: 0 } }))).toMatchObject({
      name: '-',
      affectedDeviceCount: '-',
    });
  });
});

describe('event times', () => {
  const now = seconds(2025, 0, 5, 12);
  const week = 604800;

  it.each([
    [-10, { kind: 'relative', labelKey: 'event.time.justNow' }],
    [59, { kind: 'relative', labelKey: 'event.time.justNow' }],
    [3599, { kind: 'relative', labelKey: 'event.time.minutesAgo', count: 59 }],
    [week - 1, { kind: 'relative', labelKey: 'event.time.daysAgo', count: 6 }],
    [week, { kind: 'absolute', text: '12/29' }],
    [366 * 86400, { kind: 'absolute', text: '2024/01/05' }],
    [366 * 86400 - 1, { kind: 'absolute', text: '01/05' }],
  ])('formats the time of an event %d s ago', (age, presentation) => {
    expect(getEventListTimePresentation(now - age, now)).toStrictEqual(presentation);
  });

  it('labels and groups local dates', () => {
    expect(formatEventDateGroupLabel(seconds(2025, 0, 5), now)).toEqual({ labelKey: 'event.date.today' });
    expect(formatEventDateGroupLabel(seconds(2025, 0, 4, 23), now)).toEqual({ text: '01/04' });
    expect(formatEventDateGroupLabel(seconds(2024, 11, 20), now)).toEqual({ text: '2024/12/20' });

    const days = [5, 4, 5].map((day, event_id) =>
      createEvent({ event_id, created_at: seconds(2025, 0, day) }),
    );
    const groups = groupEventsByLocalDate(days);
    expect(groups.map(({ dateKey, events }) => [dateKey, ...events.map((event) => event.event_id)])).toEqual([
      ['2025-01-05', 0, 2],
      ['2025-01-04', 1],
    ]);
  });
});

describe('checking events', () => {
  const unread = { field: 'checked', operator: 'eq', value: false };
  const pages = [
    { data: [createEvent(), createEvent({ event_id: 2 })], pagination: { has_more: true } },
    { data: [createEvent({ event_id: 3 })], pagination: { has_more: false } },
  ];

  it('returns the same array when no page changes', () => {
    expect(reconcileCheckedEventPages(pages, [])).toBe(pages);
    expect(reconcileCheckedEventPages(pages, [9, '1'])).toBe(pages);
    const empty = [{ data: null }, {}];
    expect(reconcileCheckedEventPages(empty, [2])).toBe(empty);
  });

  it('marks events as checked, or removes them from a list of unread events', () => {
    const marked = reconcileCheckedEventPages(pages, new Set([2]));
    expect(marked[0]?.data[1]).toEqual({ ...pages[0]?.data[1], checked: true, checked_type: 'manual' });
    expect(marked[0]?.data[0]).toBe(pages[0]?.data[0]);
    expect(marked[1]).toBe(pages[1]);

    const priority = { field: 'priority', operator: 'eq', value: 'alarm' };
    const filters: SearchFilters = { logic: 'and', conditions: [unread, priority] };
    const dropped = reconcileCheckedEventPages(pages, [2], filters);
    expect(dropped[0]).toEqual({ data: [pages[0]?.data[0]], pagination: { has_more: true } });
  });

  it('keeps a checked event that may still match another condition', () => {
    const filters = { conditions: [unread, { field: 'name', operator: 'like', value: 'hall' }] };
    const removed = [{ name: 'Main HALL' }, { name: 'Door' }, {}, { name: 7 as never }].map((event) =>
      shouldRemoveCheckedEventFromFilter(createEvent(event), filters),
    );
    expect(removed).toEqual([false, true, true, false]);
    expect(shouldRemoveCheckedEventFromFilter(createEvent(), { logic: 'and', conditions: [] })).toBe(false);
  });

  it('splits ids into chunks and summarizes the responses', () => {
    const ids = Array.from({ length: 250 }, (_, index) => index);
    expect(chunkEventIds(ids, 100).map((chunk) => [chunk[0], chunk.length])).toEqual([
      [0, 100],
      [100, 100],
      [200, 50],
    ]);
    expect(chunkEventIds([], 100)).toEqual([]);
    expect(summarizeBatchCheckResponses([{ success: [1, 2] }, { success: [3], errors: [{}] }])).toEqual({
      successIds: [1, 2, 3],
      errorCount: 1,
    });
    expect(getUnreadEventIds([createEvent(), createEvent({ event_id: 2, checked: true })])).toEqual([1]);
  });
});

it.each<[string, unknown, unknown, boolean | undefined]>([
  ['eq', 5, '5', false],
  ['ne', 5, '5', true],
  ['contains', 'Hall', 'AL', true],
  ['not_contains', 'Hall', 'AL', false],
  ['not_contains', 5, 'AL', undefined],
  ['starts_with', 'Hall', 'ha', true],
  ['ends_with', 'Hall', 'ha', false],
  ['is_empty', null, undefined, true],
  ['is_not_empty', [], undefined, false],
  ['is_null', null, undefined, true],
  ['after', 5, 4, true],
  ['gte', 5, 5, true],
  ['lt', 5, '6', undefined],
  ['between', 5, [5, 6], true],
  ['between', 5, [5], undefined],
  ['in', 5, [4, 5], true],
  ['not_in', 5, 5, undefined],
  ['near', 5, 5, undefined],
  // The event doesn't have the field.
  ['eq', undefined, 5, false],
  ['ne', undefined, 5, true],
  ['is_null', undefined, undefined, true],
  ['is_not_null', undefined, undefined, false],
  ['near', undefined, 5, false],
])('evaluates %s of %j and %j', (operator, field, value, result) => {
  const event = createEvent(field === undefined ? {} : { sn: field as string });
  expect(matchesEventSearchCondition(event, { field: 'sn', operator, value })).toBe(result);
});
