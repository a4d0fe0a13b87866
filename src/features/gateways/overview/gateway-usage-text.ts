import { GATEWAY_USAGE_BYTES_PER_MB, getGatewayUsagePresentation } from '@/domain/gateways/gateway-usage';

/** Returns two texts, for example "1.5GB" and " / 4GB". */
export function getGatewayUsageTextParts(used: unknown, total: unknown) {
  const usage = getGatewayUsagePresentation(used, total);
  if (!usage) return undefined;
  const { usedText, totalText, unit } = usage;
  // When the gateway reports megabytes instead of bytes, the unit is only shown after the total.
  return Number(total) >= GATEWAY_USAGE_BYTES_PER_MB
    ? { usedText: `${usedText}${unit}`, totalText: ` / ${totalText}${unit}` }
    : { usedText, totalText: ` / ${totalText} ${unit}` };
}

export const getGatewayUsagePercent = (used: unknown, total: unknown): number | undefined =>
  getGatewayUsagePresentation(used, total)?.percent;
