/** A WiFi access point near the displays. Numeric codes are those of the device protocol. */
export interface AccessPoint {
  ssid: string;
  /** Empty for an open network. */
  password: string;
  security_mode: number;
  /** 0 is 2.4 GHz, 1 is 5 GHz. */
  band: number;
  channel_id: number;
  rssi: number;
  bssid: string;
  /** Doesn't broadcast its SSID, so scans don't find it. */
  isHidden?: boolean;
  /** Has no connection to the server. */
  isOffline?: boolean;
}

const OPEN = 0;
const WPA2 = 2;
const WPA3 = 7;

/** "Depot-Floor" has two access points, "Vault" is hidden, and "Cellar" has no connection to the server. */
export const ACCESS_POINTS: readonly AccessPoint[] = [
  {
    ssid: 'Depot-Floor',
    password: 'pallet-42',
    security_mode: WPA2,
    band: 0,
    channel_id: 6,
    rssi: -67,
    bssid: '0c5b8f270001',
  },
  {
    ssid: '办公室',
    password: 'bangongshi',
    security_mode: WPA2,
    band: 0,
    channel_id: 1,
    rssi: -58,
    bssid: '0c5b8f270002',
  },
  {
    ssid: 'Depot-Floor',
    password: 'pallet-42',
    security_mode: WPA2,
    band: 0,
    channel_id: 11,
    rssi: -49,
    bssid: '0c5b8f270003',
  },
  {
    ssid: 'Visitors',
    password: '',
    security_mode: OPEN,
    band: 0,
    channel_id: 3,
    rssi: -74,
    bssid: '0c5b8f270004',
  },
  {
    ssid: 'Lab 5G',
    password: 'oscilloscope',
    security_mode: WPA3,
    band: 1,
    channel_id: 14,
    rssi: -81,
    bssid: '0c5b8f270005',
  },
  {
    ssid: 'Vault',
    password: 'behind-the-shelf',
    security_mode: WPA2,
    band: 0,
    channel_id: 6,
    rssi: -63,
    bssid: '0c5b8f270006',
    isHidden: true,
  },
  {
    ssid: 'Cellar',
    password: '',
    security_mode: OPEN,
    band: 0,
    channel_id: 9,
    rssi: -84,
    bssid: '0c5b8f270007',
    isOffline: true,
  },
];
