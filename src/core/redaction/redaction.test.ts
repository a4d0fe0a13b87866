import { normalizeRouteForTelemetry } from './normalize-route';
import { sanitizeEventForBeforeSend } from './sanitize-event';
import { sanitizeLogContent } from './sanitize-log-content';
import { sanitizePathForLog } from './sanitize-path';
import { sanitizeServerUrlForTag } from './sanitize-server-url';
import { sanitizeStringValue } from './sanitize-string-value';
import { sanitizeUserId } from './sanitize-user-id';
import { sanitizeValue } from './sanitize-value';

test.each([
  ['sent bearer  abcd.1234', 'sent Bearer [REDACTED]'],
  ['Bearer abc1234', 'Bearer abc1234'],
  ['BASIC dXNlcjpwdw==', 'Basic [REDACTED]'],
  ['/a?x=1&refresh%5Ftoken=abc&y=2#z', '/a?x=1&refresh%5Ftoken=[REDACTED]&y=2#z'],
  ['token=abc', 'token=abc'],
  ['from jane.doe@mail.example.com.', 'from j***@mail.example.com.'],
  ['call 13812345678 now', 'call 138****5678 now'],
  ['call +86 13812345678 now', 'call +861****5678 now'],
  ['sn 913812345678901', 'sn 913812345678901'],
])('redacts the text %j', (text, sanitized) => {
  expect(sanitizeStringValue(text)).toBe(sanitized);
  expect(sanitizeStringValue(sanitized)).toBe(sanitized);
});

test('redacts values by their keys', () => {
  const nest = (depth: number): unknown => (depth === 0 ? { deep: 'x', none: null } : { a: nest(depth - 1) });
  const value = {
    isRefreshing: true,
    password: null,
    sn: 123,
    product_sn: 'ABCDEF1234',
    uuid: '123456',
    event_id: '13812345678',
    list: ['13812345678', 5, () => 0],
    error: new Error('hidden'),
    nest: nest(5),
  };
  const copy = structuredClone({ ...value, list: [], error: null });
  expect(sanitizeValue(value)).toEqual({
    isRefreshing: '[REDACTED]',
    password: '[REDACTED]',
    sn: '[REDACTED]',
    product_sn: '***EF1234',
    uuid: '[REDACTED]',
    event_id: '13812345678',
    list: ['138****5678', 5, '[UNSUPPORTED]'],
    error: {},
    nest: { a: { a: { a: { a: { a: { deep: '[TRUNCATED]', none: null } } } } } },
  });
  expect({ ...value, list: [], error: null }).toEqual(copy);
});

test('removes personal data from a crash event', () => {
  const event = {
    event_id: '13812345678',
    message: 'jane@a.com failed',
    exception: { values: [{ type: 'Error' }] },
    user: { id: 'user-123456', email: 'jane@a.com', username: 'jane@a.com', ip_address: '10.0.0.1', plan: 1 },
    request: { url: 'http://h/?token=a', cookies: 'a=b', headers: { Authorization: 'x', Accept: 'y' } },
    breadcrumbs: [{ message: 'to jane@a.com', data: { password: 'x' }, level: 'info' }],
    extra: { secret: 1, note: 'fine' },
    tags: { release: '1.0', gone: undefined, odd: { a: 1 } },
  };
  expect(sanitizeEventForBeforeSend(event)).toEqual({
    event_id: '13812345678',
    message: 'j***@a.com failed',
    exception: event.exception,
    user: { id: '***123456', email: 'j***@a.com', username: 'j***@a.com', ip_address: '[REDACTED]', plan: 1 },
    request: {
      url: 'http://h/?token=[REDACTED]',
      cookies: { raw: '[REDACTED]' },
      headers: { Authorization: '[REDACTED]', Accept: 'y' },
    },
    breadcrumbs: [{ message: 'to j***@a.com', data: { password: '[REDACTED]' }, level: 'info' }],
    extra: { secret: '[REDACTED]', note: 'fine' },
    tags: { release: '1.0', odd: '[object Object]' },
  });
  expect(sanitizeEventForBeforeSend({ message: 5, level: 'error' })).toEqual({ message: 5, level: 'error' });
});

test('redacts JSON in an exported log and keeps other text', () => {
  const lines = [
    ['2026 | INFO | token abc', '2026 | INFO | token abc'],
    [
      'jane@a.com {"password":{"a":1},"sn":"A1","note":"13812345678"}',
      'jane@a.com {"password":"[REDACTED]","sn":"A1","note":"138****5678"}',
    ],
    ['{"password":"a"} sent', '{"password":"a"} sent'],
    ['[{"ssid":"Office","password":"a"}]', '[{"ssid":"Office","password":"[REDACTED]"}]'],
    ['[4 bytes] {"token":"a"}', '[4 bytes] {"token":"[REDACTED]"}'],
    ['', ''],
  ];
  expect(sanitizeLogContent(lines.map(([line]) => line).join('\n')).split('\n')).toEqual(
    lines.map(([, sanitized]) => sanitized),
  );
});

test.each([
  ['/devices/123/detail?x=1', '/devices/:id/detail'],
  ['ota/tasks/0123456789ab', '/ota/tasks/:id'],
  ['/a//0b8ff1b2-0c1d-4f5e-8a9b-0123456789ab#z', '/a/:id'],
  ['/abcdefghijklmnop/abcdefghijklmno1', '/abcdefghijklmnop/:id'],
  ['-', '/-'],
  ['?x=1', '-'],
  [undefined, '-'],
])('normalizes the route %j', (route, normalized) => {
  expect(normalizeRouteForTelemetry(route)).toBe(normalized);
});

test('reduces user ids, server URLs and file paths to parts that reveal nothing personal', () => {
  expect(['  ', 'short', 'user-123456', 'jane@a.com'].map(sanitizeUserId)).toEqual([
    '[REDACTED]',
    '[REDACTED]',
    '***123456',
    'j***@a.com',
  ]);
  expect(
    ['https://u:p@qel.example:8443/api?x=1', 'to jane@a.com', ' ', 5].map(sanitizeServerUrlForTag),
  ).toEqual(['https://qel.example:8443', 'to j***@a.com', '-', '-']);
  expect(['file:///a/pictures/', 'C:\\a\\b.png?x', '/', null].map(sanitizePathForLog)).toEqual([
    'pictures',
    'b.png',
    '-',
    '-',
  ]);
});
