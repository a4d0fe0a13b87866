export const ble = {
  'ble.connect.timeout': 'Connection timeout',
  'ble.permissions.goToSettings': 'Go to Settings',
  'ble.scanFailedMessage': 'Failed to start scanning, please try again',
  'ble.status.abnormal': 'Bluetooth status abnormal',
  'ble.status.abnormalDesc': 'Bluetooth status abnormal, please try again later',
  'ble.status.initializing': 'Bluetooth initializing',
  'ble.status.initializingDesc': 'Bluetooth initializing, please wait',
  'ble.status.poweredOff': 'Bluetooth is off',
  'ble.status.poweredOffDesc': 'Please enable Bluetooth in your device settings to search for nearby devices',
  'ble.status.unauthorized': 'Bluetooth not authorized',
  'ble.status.unauthorizedDesc':
    'Please allow this app to use Bluetooth in Settings to search and connect devices',
  'ble.status.unknown': 'Bluetooth status unknown',
  'ble.status.unknownDesc': 'Bluetooth status unknown, please check device',
  'ble.status.unsupported': 'Bluetooth not supported',
  'ble.status.unsupportedDesc': 'Current device does not support Bluetooth',
};
