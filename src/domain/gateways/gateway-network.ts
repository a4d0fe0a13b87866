import type { GatewayNetwork, GatewayResource } from './gateway-resource';

type GatewayLink = NonNullable<GatewayNetwork['active_link']>;

export type GatewayNetworkFieldKey =
  | 'wanType'
  | 'wanIp'
  | 'wanMask'
  | 'wanGateway'
  | 'wanPrimaryDns'
  | 'wanSecondaryDns'
  | 'wlanType'
  | 'wlanSsid'
  | 'wlanIp'
  | 'cellularIp'
  | 'imei'
  | 'iccid'
  | 'modemVersion';

export interface GatewayNetworkField {
  key: GatewayNetworkFieldKey;
  value?: string;
}

export interface GatewayNetworkPresentation {
  activeLink?: GatewayLink;
  summary?: string;
  summaryFieldKey?: GatewayNetworkFieldKey;
  /** Includes fields without a value. */
  fields: GatewayNetworkField[];
}

interface LinkDefinition {
  fields: [GatewayNetworkFieldKey, keyof GatewayNetwork][];
  /** The first of these fields with a value is used as the summary. */
  summary: GatewayNetworkFieldKey[];
}

const LINKS = new Map<unknown, LinkDefinition>([
  [
    'wan',
    {
      fields: [
        ['wanType', 'wan_type'],
        ['wanIp', 'wan_ip'],
        ['wanMask', 'wan_mask'],
        ['wanGateway', 'wan_gw'],
        ['wanPrimaryDns', 'wan_pri_dns'],
        ['wanSecondaryDns', 'wan_sec_dns'],
      ],
      summary: ['wanType', 'wanIp'],
    },
  ],
  [
    'wlan',
    {
      fields: [
        ['wlanType', 'wlan_type'],
        ['wlanSsid', 'wlan_ssid'],
        ['wlanIp', 'wlan_addr'],
      ],
      summary: ['wlanSsid', 'wlanIp'],
    },
  ],
  [
    'cellular',
    {
      fields: [
        ['cellularIp', 'cellular_ip'],
        ['imei', 'imei'],
        ['iccid', 'iccid'],
        ['modemVersion', 'modem_version'],
      ],
      summary: ['cellularIp', 'imei'],
    },
  ],
]);

/** Translation keys for the values of enum fields. Other values of these fields are ignored. */
const WORD_TEXT_KEYS: Partial<Record<GatewayNetworkFieldKey, ReadonlyMap<unknown, string>>> = {
  wanType: new Map([
    ['static', 'gateway.network.wanType.static'],
    ['dhcp', 'gateway.network.wanType.dhcp'],
    ['pppoe', 'gateway.network.wanType.pppoe'],
  ]),
  wlanType: new Map([
    ['ap', 'gateway.network.wlanType.ap'],
    ['sta', 'gateway.network.wlanType.sta'],
  ]),
};

export const GATEWAY_LINK_FIELD_LABEL_KEYS: Readonly<Record<GatewayNetworkFieldKey, string>> = {
  wanType: 'gateway.detail.wanType',
  wanIp: 'gateway.detail.wanIp',
  wanMask: 'gateway.detail.wanMask',
  wanGateway: 'gateway.detail.wanGateway',
  wanPrimaryDns: 'gateway.detail.wanPrimaryDns',
  wanSecondaryDns: 'gateway.detail.wanSecondaryDns',
  wlanType: 'gateway.detail.wlanType',
  wlanSsid: 'gateway.detail.wlanSsid',
  wlanIp: 'gateway.detail.wlanIp',
  cellularIp: 'gateway.detail.cellularIp',
  imei: 'gateway.detail.imei',
  iccid: 'gateway.detail.iccid',
  modemVersion: 'gateway.detail.modemVersion',
};

/** Reported by gateways in place of a missing value. */
const GATEWAY_LINK_EMPTY_TEXTS = ['', '-', '--', '0.0.0.0'];

function normalizeGatewayNetworkText(value: unknown): string | undefined {
  const text = typeof value === 'string' ? value.trim() : '';
  return GATEWAY_LINK_EMPTY_TEXTS.includes(text) ? undefined : text;
}

function readField(
  network: GatewayNetwork,
  key: GatewayNetworkFieldKey,
  source: keyof GatewayNetwork,
): GatewayNetworkField {
  const value = normalizeGatewayNetworkText(network[source]);
  const words = WORD_TEXT_KEYS[key];
  return { key, value: words && !words.has(value) ? undefined : value };
}

export function getGatewayNetworkPresentation(
  gateway: Pick<GatewayResource, 'network'>,
): GatewayNetworkPresentation {
  const network = gateway.network;
  const link = LINKS.get(network?.active_link);
  if (!network || !link) return { fields: [] };
  const fields = link.fields.map(([key, source]) => readField(network, key, source));
  const summaryField = link.summary
    .map((key) => fields.find((field) => field.key === key))
    .find((field) => field?.value !== undefined);
  return {
    activeLink: network.active_link,
    summary: summaryField?.value,
    summaryFieldKey: summaryField?.key,
    fields,
  };
}

export function getGatewayNetworkFieldLabelTextKey(key: GatewayNetworkFieldKey): string {
  return GATEWAY_LINK_FIELD_LABEL_KEYS[key];
}

/** Returns undefined for a value that is shown untranslated. */
export function getGatewayNetworkFieldValueTextKey(field: GatewayNetworkField): string | undefined {
  return WORD_TEXT_KEYS[field.key]?.get(field.value);
}
