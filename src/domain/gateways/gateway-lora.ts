import type { GatewayResource } from './gateway-resource';

export interface GatewayLoraPresentation {
  frequencyBand?: string;
  channel?: string;
}

const readStringField = (value: unknown): string | undefined =>
  (typeof value === 'string' && value.trim()) || undefined;

export function getGatewayLoraPresentation(
  gateway: Pick<GatewayResource, 'attributes'>,
): GatewayLoraPresentation {
  const { attributes } = gateway;
  return {
    frequencyBand: readStringField(attributes?.lora_freqband),
    channel: readStringField(attributes?.lora_channel),
  };
}
