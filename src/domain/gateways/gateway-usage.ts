export const GATEWAY_USAGE_BYTES_PER_MB = 1024 * 1024;
export const GATEWAY_USAGE_BYTES_PER_GB = 1024 * GATEWAY_USAGE_BYTES_PER_MB;

export interface GatewayUsagePresentation {
  usedText: string;
  totalText: string;
  unit: 'MB' | 'GB';
  /** A whole number from 0 to 100. */
  percent: number;
}

const formatGatewayUsageNumber = (value: number) => String(Number(value.toFixed(1)));

/**
 * Memory or storage in use, or null when the gateway doesn't tell.
 * Some gateways report bytes and some megabytes: a total of less than a megabyte is taken for the latter.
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
