import {
  type GatewayNetworkField,
  getGatewayNetworkFieldValueTextKey,
} from '@/domain/gateways/gateway-network';
import type { Translate } from '@/i18n/translation';

/** A word of the gateway's in the user's language, any other value as it is. */
export function formatGatewayNetworkValue(field: GatewayNetworkField, t: Translate): string {
  const textKey = getGatewayNetworkFieldValueTextKey(field);
  return textKey ? t(textKey) : (field.value ?? '-');
}
