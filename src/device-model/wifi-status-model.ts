import type { ScannedWifiItem } from '@/domain/device/device-info';
import { getWifiSignalLevel } from '@/domain/device/device-signal-level';
import { isEmpty } from './fields/nested-value';
import { declareFields, SubProperty, Validate } from './fields/property';
import { PropertyModel } from './fields/property-model';
import { IsEnum, IsRequired } from './fields/validators';
import { hexToIpv4, hexToIpv6, ipv4ToHex, ipv6ToHex } from './ip-address-hex';
import { mergeScannedNetworks } from './scanned-networks';

type Texts = Readonly<Record<number, string>>;

const UNKNOWN = '未知';

const FREQUENCIES: Texts = { 0: '2.4GHz', 1: '5GHz', 2: '2.4GHz / 5GHz' };

const SECURITY_TYPES: Texts = {
  0: '开放网络',
  1: 'WPA',
  2: 'WPA2',
  3: 'WEP',
  4: 'WPA企业级',
  5: 'WPA2企业级',
  6: 'WPA/WPA2混合',
  7: 'WPA3',
  8: 'WPA3过渡模式',
  9: 'WPA3企业级',
  10: 'WPA3企业级过渡模式',
  255: UNKNOWN,
};

const CONNECT_STATUSES: Texts = {
  0: '未连接',
  1: '连接中',
  2: '已连接（常连接）',
  3: '已连接（定时唤醒）',
  4: '已连接（完全断开模式）',
};

const CONNECTING = 1;
/** Permanently connected, connected at timed wake-ups, connected in full disconnect mode. */
const CONNECTED: readonly unknown[] = [2, 3, 4];

const findText = (texts: Texts, code: number | undefined) => (isEmpty(code) ? undefined : texts[code]);

export class WiFiStatusModel extends PropertyModel {
  firmwareVersion?: string;
  band?: number;
  connectStatus?: number;
  channelId?: number;
  ssid?: string;
  securityMode?: number;
  ipv4?: string;
  ipv6?: string;
  bssid?: string;
  /** dBm. */
  rssi?: number;
  /** 0 last scan finished, 1 last scan failed. */
  scanResult?: number;
  scannedWifi?: ScannedWifiItem[];

  isConnected(): boolean {
    return CONNECTED.includes(this.connectStatus);
  }

  isConnecting(): boolean {
    return this.connectStatus === CONNECTING;
  }

  getSignalLevel() {
    return getWifiSignalLevel(this.rssi);
  }

  isIPv6(): boolean {
    return this.ipv6 !== undefined;
  }

  getFrequencyDescription(): string {
    return findText(FREQUENCIES, this.band) ?? UNKNOWN;
  }

  getSecurityTypeDescription(): string {
    const { securityMode } = this;
    if (isEmpty(securityMode)) return UNKNOWN;
    return SECURITY_TYPES[securityMode] ?? `安全类型 ${securityMode}`;
  }

  getStatusDescription(): string {
    return findText(CONNECT_STATUSES, this.connectStatus) ?? UNKNOWN;
  }

  formatDisplayInfo(): string {
    return `${this.ssid} (${this.getFrequencyDescription()}, ${this.getSignalLevel()})`;
  }
}

declareFields(WiFiStatusModel, {
  firmwareVersion: SubProperty({ tsl: 'fw_version' }),
  band: SubProperty({ tsl: 'band' }),
  connectStatus: [
    SubProperty({ tsl: 'connect_status', required: true }),
    Validate([IsRequired(), IsEnum([0, CONNECTING, ...CONNECTED])]),
  ],
  channelId: SubProperty({ tsl: 'channel_id' }),
  ssid: SubProperty({ tsl: 'ssid' }),
  securityMode: SubProperty({ tsl: 'security_mode' }),
  ipv4: SubProperty({ tsl: 'ipv4', fromTSL: hexToIpv4, toTSL: ipv4ToHex }),
  ipv6: SubProperty({ tsl: 'ipv6', fromTSL: hexToIpv6, toTSL: ipv6ToHex }),
  bssid: SubProperty({ tsl: 'bssid' }),
  rssi: SubProperty({ tsl: 'rssi' }),
  scanResult: SubProperty({ tsl: 'scan_result' }),
  scannedWifi: SubProperty({ tsl: 'scanned_wifi', fromTSL: mergeScannedNetworks }),
});
