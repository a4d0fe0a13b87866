import { pathSegment } from './path-segment';

type Id = string | number;

interface PageQuery {
  page: number;
  limit: number;
}

type GatewayQuery = string | PageQuery | null;

export function buildGatewayPaginationQuery({ page, limit }: PageQuery): string {
  return `page=${page}&limit=${limit}`;
}

export function withQuery(path: string, query?: GatewayQuery): string {
  const text = typeof query === 'object' && query ? buildGatewayPaginationQuery(query) : query;
  return text ? `${path}?${text}` : path;
}

const gatewayPath = (gatewayId: Id) => `/gateways/${pathSegment(gatewayId)}`;

export const GATEWAY_ENDPOINTS = {
  available: (query?: GatewayQuery) => withQuery('/gateways/available', query),
  list: (query?: GatewayQuery) => withQuery('/gateways', query),
  search: '/gateways/search',
  searchFields: '/gateways/search/fields',
  create: '/gateways',
  batchCreate: '/gateways/batch',
  detail: (gatewayId: Id) => gatewayPath(gatewayId),
  update: (gatewayId: Id) => gatewayPath(gatewayId),
  delete: (gatewayId: Id) => gatewayPath(gatewayId),
  devices: (gatewayId: Id, query?: GatewayQuery) => withQuery(`${gatewayPath(gatewayId)}/devices`, query),
  deviceSearch: (gatewayId: Id) => `${gatewayPath(gatewayId)}/devices/search`,
  deviceSearchFields: (gatewayId: Id) => `${gatewayPath(gatewayId)}/devices/search/fields`,
  availableDevices: (gatewayId: Id, query?: GatewayQuery) =>
    withQuery(`${gatewayPath(gatewayId)}/devices/available`, query),
  bindDevices: (gatewayId: Id) => `${gatewayPath(gatewayId)}/devices`,
  unbindDevice: (gatewayId: Id, deviceId: Id) => `${gatewayPath(gatewayId)}/devices/${pathSegment(deviceId)}`,
  batchUnbindDevices: (gatewayId: Id) => `${gatewayPath(gatewayId)}/devices/batch`,
  loraMonitor: (gatewayId: Id, query?: GatewayQuery) =>
    withQuery(`${gatewayPath(gatewayId)}/monitor/lora`, query),
  requestLog: (gatewayId: Id) => `${gatewayPath(gatewayId)}/logs/request`,
  logs: (gatewayId: Id) => `${gatewayPath(gatewayId)}/logs`,
  logDownload: (gatewayId: Id, logId: Id) => `${gatewayPath(gatewayId)}/logs/${pathSegment(logId)}`,
  cancelLog: (gatewayId: Id, logId: Id) => `${gatewayPath(gatewayId)}/logs/${pathSegment(logId)}/cancel`,
  reboot: (gatewayId: Id) => `${gatewayPath(gatewayId)}/cmd/reboot`,
  batchDelete: '/gateways/batch',
} as const;
