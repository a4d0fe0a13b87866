export const wifi = {
  'wifi.detail.ipAddress': 'IP Address',
  'wifi.detail.reconfigureHint': 'If WiFi connection is abnormal, try reconfiguring',
  'wifi.detail.rssi': 'RSSI',
  'wifi.detail.snr': 'SNR',
  'wifi.detail.title': 'WiFi Detail',
  'wifi.errors.connectFailed': 'WiFi connection failed. Check the network or password and try again',
  'wifi.errors.scanFailed': 'Scan failed',
  'wifi.list.empty':
    'No available network found, pull down to refresh and move the device closer to the router.',
  'wifi.list.title': 'WiFi Settings',
  'wifi.notConfigured': 'Not Configured',
  'wifi.passwordOf': '{{ssid}} Password',
  'wifi.reconfiguration.errors.missingPeripheral': 'Device Bluetooth connection information is unavailable',
  'wifi.reconfiguration.exit': 'Exit Configuration',
  'wifi.reconfiguration.exitConfirmMessage':
    'Configuration is in progress. Exiting will not undo settings already written to the device.',
  'wifi.reconfiguration.exitConfirmTitle': 'Exit Configuration?',
};
