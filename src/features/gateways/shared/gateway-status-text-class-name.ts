import type { GatewayDisplayStatus } from '@/domain/gateways/gateway-display-status';

const classNames: Partial<Record<GatewayDisplayStatus, string>> = {
  online: 'text-success-600',
  alarm: 'text-error-600',
  revoked: 'text-error-600',
  rebooting: 'text-warning-600',
};

export const getGatewayStatusTextClassName = (status: GatewayDisplayStatus): string =>
  classNames[status] ?? 'text-typography-secondary';
