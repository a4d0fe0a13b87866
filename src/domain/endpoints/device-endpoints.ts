import { pathSegment } from './path-segment';

type Id = string | number;

export const DEVICE_ENDPOINTS = {
  create: '/devices',
  search: '/devices/search',
  searchFields: '/devices/search/fields',
  batchDelete: '/devices/batch',
  batchCommand: '/devices/cmd/batch',
  detail: (deviceId: Id) => `/devices/${pathSegment(deviceId)}`,
  displayRetry: (deviceId: Id, imageId: Id) =>
    `/devices/${pathSegment(deviceId)}/display/${pathSegment(imageId)}/retry`,
  displayAbolish: (deviceId: Id, imageId: Id) =>
    `/devices/${pathSegment(deviceId)}/display/${pathSegment(imageId)}/abolish`,
} as const;

/** Maximum number of device ids per batch command. */
export const DEVICE_BATCH_COMMAND_LIMIT = 100;

export interface CreateDevicePayload {
  sn: string;
  name?: string;
  gateway_sn?: string;
}

export function buildCreateDevicePayload(input: {
  sn: string;
  name?: string | null;
  gatewaySn?: string | null;
}): CreateDevicePayload {
  const payload: CreateDevicePayload = { sn: input.sn };
  if (input.name != null) payload.name = input.name;
  if (input.gatewaySn) payload.gateway_sn = input.gatewaySn;
  return payload;
}
