import { Logger } from '@/core/log/logger';
import { type DeviceDisplayStatus, getDeviceDisplayStatus } from '@/domain/device/device-display-status';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import { type GatewayDisplayStatus, getGatewayDisplayStatus } from '@/domain/gateways/gateway-display-status';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import type { PageResponse } from '@/domain/search/page-response';
import { httpClient } from '@/shell/services/services';
import type { AddDeviceTarget } from './add-device-target';

export type AddTargetKind = 'device' | 'gateway';

export type AddTargetDuplicateResult =
  | { exists: false; kind: AddTargetKind }
  | { exists: true; kind: 'device'; id: string; deviceStatus: DeviceDisplayStatus }
  | { exists: true; kind: 'gateway'; id: string; gatewayStatus: GatewayDisplayStatus };

const logger = Logger.extend('checkAddTargetDuplicate');

async function findBySn<Row extends { sn?: string }>(url: string, sn: string): Promise<Row | undefined> {
  const { data: page } = await httpClient.post<PageResponse<Row>>(url, {
    conditions: [{ field: 'sn', operator: 'eq', value: sn }],
    pagination: { page: 1, limit: 1 },
  });
  return page.data?.find((row) => row.sn?.toUpperCase() === sn);
}

async function findDuplicate(kind: AddTargetKind, sn: string): Promise<AddTargetDuplicateResult> {
  if (kind === 'gateway') {
    const gateway = await findBySn<GatewayResource>(GATEWAY_ENDPOINTS.search, sn);
    if (!gateway) return { exists: false, kind };
    return { exists: true, kind, id: gateway.gateway_id, gatewayStatus: getGatewayDisplayStatus(gateway) };
  }
  const device = await findBySn<DeviceResource>(DEVICE_ENDPOINTS.search, sn);
  if (!device) return { exists: false, kind };
  return { exists: true, kind, id: device.device_id, deviceStatus: getDeviceDisplayStatus(device) };
}

/** Never rejects: if the check fails, the target counts as new, and the server decides at the registration. */
export async function checkAddTargetDuplicate(target: AddDeviceTarget): Promise<AddTargetDuplicateResult> {
  const kind = target.targetType === 'gateway' ? 'gateway' : 'device';
  const sn = target.sn.toUpperCase();
  try {
    return sn ? await findDuplicate(kind, sn) : { exists: false, kind };
  } catch (error) {
    logger.error('duplicate check request failed, treat as not duplicate and continue', error);
    return { exists: false, kind };
  }
}
