import { hexToIpv4, hexToIpv6, ipv4ToHex, ipv6ToHex } from './ip-address-hex';
import { WiFiDeviceModel } from './wifi-device-model';
import { WiFiStatusModel } from './wifi-status-model';

it.each([
  ['c0a8010a', '192.168.1.10', hexToIpv4, ipv4ToHex],
  ['00000000', '0.0.0.0', hexToIpv4, ipv4ToHex],
  ['fe800000000000000a00000000000001', 'fe80::a00:0:0:1', hexToIpv6, ipv6ToHex],
  ['20010db8000100000000000000000010', '2001:db8:1::10', hexToIpv6, ipv6ToHex],
  ['00100000000000100000000000000001', '10:0:0:10::1', hexToIpv6, ipv6ToHex],
  ['00010002000300040005000600070008', '1:2:3:4:5:6:7:8', hexToIpv6, ipv6ToHex],
  ['00000000000000000000000000000000', '::', hexToIpv6, ipv6ToHex],
  ['', '', hexToIpv4, ipv4ToHex],
  ['', '', hexToIpv6, ipv6ToHex],
])('converts the address %s to %s and back', (hex, text, toText, toHex) => {
  expect(toText(hex)).toBe(text);
  expect(toHex(text)).toBe(hex);
});

it('converts invalid addresses to empty strings', () => {
  expect([hexToIpv4('zz'), ipv4ToHex('1.2.3'), hexToIpv6('12'), ipv6ToHex('1::2::3')]).toEqual([
    '',
    '',
    '',
    '',
  ]);
  expect([ipv6ToHex('1:2:3'), ipv6ToHex('fe80::1%wlan0')]).toEqual(['', '']);
});

it('lists each scanned network once, the strongest first', () => {
  const scanned_wifi = [
    { ssid: 'A', rssi: -70 },
    { ssid: '', band: 0 },
    { ssid: 'C' },
    { ssid: 'B', rssi: -50, bssid: 'first' },
    { ssid: 'A', rssi: -60 },
    { ssid: 'D' },
    { ssid: 'B', rssi: -50, bssid: 'second' },
    { ssid: 'a', rssi: -90 },
  ];
  const model = WiFiDeviceModel.fromTSL({ wifi_status: { scan_result: 0, scanned_wifi } });
  expect(model.toDeviceInfo().wifiStatus).toEqual({
    scanResult: 0,
    scannedWifi: [
      { ssid: 'B', rssi: -50, bssid: 'first' },
      { ssid: 'A', rssi: -60 },
      { ssid: 'a', rssi: -90 },
      { ssid: 'C' },
      { ssid: 'D' },
    ],
  });
});

it.each([
  // HTTP status, MQTT status, connected, connecting
  [2, 2, true, false],
  [2, 1, false, false],
  [1, 2, false, true],
  [0, 1, false, false],
  [2, undefined, false, false],
  [undefined, 1, false, true],
  [undefined, undefined, false, false],
])(
  'derives the server connection from HTTP status %s and MQTT status %s',
  (activate_status, connect_status, connected, connecting) => {
    const model = WiFiDeviceModel.fromTSL({
      http_status: activate_status === undefined ? undefined : { activate_status },
      mqtt_status: connect_status === undefined ? undefined : { connect_status },
    });
    expect([model.isServerConnected(), model.isServerConnecting()]).toEqual([connected, connecting]);
  },
);

it('treats all three connected WiFi statuses as connected', () => {
  const models = [0, 1, 2, 3, 4].map((connect_status) =>
    WiFiDeviceModel.fromTSL({ wifi_status: { connect_status } }),
  );
  expect(models.map((model) => model.isWiFiConnected())).toEqual([false, false, true, true, true]);
  expect(models.map((model) => model.isWiFiConnecting())).toEqual([false, true, false, false, false]);
  expect(new WiFiDeviceModel().isWiFiConnected()).toBe(false);
});

it('reads the WiFi status from the server record, but no password', () => {
  const model = WiFiDeviceModel.fromAPI({
    telemetry: { wifi_ssid: 'Office', wifi_rssi: -70, battery: 9 },
    settings: { wifi: { channel_scan_time: 5, password: 'secret' } },
  });
  expect(model.toDeviceInfo()).toMatchObject({
    wifiStatus: { ssid: 'Office', rssi: -70 },
    wifiSetting: { channel_scan_time: 5 },
  });
  expect(JSON.stringify(model.toDeviceInfo())).not.toContain('secret');
  expect([model.isWiFiConnected(), model.getDeviceSignalLevel()]).toEqual([false, 'medium']);
});

it('formats and validates a WiFi status', () => {
  const status = WiFiStatusModel.fromPlain({ ssid: 'Office', band: 1, rssi: -50, securityMode: 42 });
  expect(status.formatDisplayInfo()).toBe('Office (5GHz, good)');
  expect(status.getSecurityTypeDescription()).toBe('安全类型 42');
  expect(status.validate()).toEqual([
    {
      property: 'connectStatus',
      value: undefined,
      constraints: ['connectStatus 是必需字段', '该字段是必需的'],
    },
  ]);
  status.connectStatus = 5;
  expect(status.validate()[0]?.constraints).toEqual(['值必须是以下之一: 0, 1, 2, 3, 4']);
});
