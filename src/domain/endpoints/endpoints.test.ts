import { buildCreateDevicePayload, DEVICE_ENDPOINTS } from './device-endpoints';
import { EVENT_ENDPOINTS } from './event-endpoints';
import { GATEWAY_ENDPOINTS } from './gateway-endpoints';
import { OTA_ENDPOINTS } from './ota-endpoints';
import { normalizeTemplateImportResponse } from './template-endpoints';

it('inserts ids into paths', () => {
  expect(DEVICE_ENDPOINTS.displayRetry(7, 0)).toBe('/devices/7/display/0/retry');
  expect(GATEWAY_ENDPOINTS.deviceSearch('-')).toBe('/gateways/-/devices/search');
  expect(OTA_ENDPOINTS.taskSubtasks('0b9f1c2e-8d1f-4a63-9a55-6f3a2c1d0e4b')).toBe(
    '/tasks/0b9f1c2e-8d1f-4a63-9a55-6f3a2c1d0e4b/subtasks',
  );
});

it('prevents ids from leading to another path', () => {
  expect(EVENT_ENDPOINTS.detail('a/../b?x')).toBe('/events/a%2F..%2Fb%3Fx');
  expect(GATEWAY_ENDPOINTS.unbindDevice('..', '7')).toBe('/gateways/-/devices/7');
  expect(GATEWAY_ENDPOINTS.delete('')).toBe('/gateways/-');
  expect(OTA_ENDPOINTS.taskDetail('.')).toBe('/tasks/-');
});

it('appends a query string only if there is a query', () => {
  const { available, list, devices } = GATEWAY_ENDPOINTS;
  expect([available(), list(null), list('')]).toEqual(['/gateways/available', '/gateways', '/gateways']);
  expect(list({ page: 2, limit: 20 })).toBe('/gateways?page=2&limit=20');
  expect(devices('g', 'status=online')).toBe('/gateways/g/devices?status=online');
});

it('omits an empty gateway from the payload of a new device, but keeps an empty name', () => {
  expect(buildCreateDevicePayload({ sn: 'A', name: '', gatewaySn: '' })).toStrictEqual({ sn: 'A', name: '' });
  expect(JSON.stringify(buildCreateDevicePayload({ gatewaySn: 'G', name: 'N', sn: 'A' }))).toBe(
    '{"sn":"A","name":"N","gateway_sn":"G"}',
  );
});

it('replaces missing lists of a template import response with empty ones', () => {
  expect(normalizeTemplateImportResponse({ success: ['1'], errors: undefined, message: 'ok' })).toEqual({
    success: ['1'],
    errors: [],
    message: 'ok',
  });
});
