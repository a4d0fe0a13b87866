export const GATEWAY_USAGE_BYTES_PER_MB = 1024 * 1024;
export const GATEWAY_USAGE_BYTES_PER_GB = 1024 * GATEWAY_USAGE_BYTES_PER_MB;

export interface GatewayUsagePresentation {
  usedText: string;
  totalText: string;
  unit: 'MB' | 'GB';
  /** Integer from 0 to 100. */
  percent: number;
}

const formatGatewayUsageNumber = (value: number) => String(Number(value.toFixed(1)));

/**
 * Returns null when the gateway doesn't report its usage.
 * Some gateways report megabytes instead of bytes: a total below 1024 * 1024 is taken as megabytes.
 */
export function getGatewayUsagePresentation(
  used: unknown,
  total: unknown,
  { gbThresholdBytes = GATEWAY_USAGE_BYTES_PER_GB }: { gbThresholdBytes?: number } = {},
): GatewayUsagePresentation | null {
  if (typeof used !== 'number' || typeof total !== 'number') return null;
  if (!Number.isFinite(used) || !Number.isFinite(total) || total <= 0) return null;
  const unit = total >= gbThresholdBytes ? 'GB' : 'MB';
  const unitBytes = unit === 'GB' ? GATEWAY_USAGE_BYTES_PER_GB : GATEWAY_USAGE_BYTES_PER_MB;
  const divisor = total >= GATEWAY_USAGE_BYTES_PER_MB ? unitBytes : 1;
  return {
    usedText: formatGatewayUsageNumber(used / divisor),
    totalText: formatGatewayUsageNumber(total / divisor),
    unit,
    percent: Math.min(100, Math.max(0, Math.round((used / total) * 100))),
  };
}
