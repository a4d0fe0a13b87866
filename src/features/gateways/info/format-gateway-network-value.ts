import {
  type GatewayNetworkField,
  getGatewayNetworkFieldValueTextKey,
} from '@/domain/gateways/gateway-network';
import type { Translate } from '@/i18n/translation';

/** Translates the values of enum fields. Returns other values unchanged. */
export function formatGatewayNetworkValue(field: GatewayNetworkField, t: Translate): string {
  const textKey = getGatewayNetworkFieldValueTextKey(field);
  return textKey ? t(textKey) : (field.value ?? '-');
}
