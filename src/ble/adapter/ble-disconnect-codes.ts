/** GATT statuses that Android reports with a disconnect. */
export const BLE_ANDROID_ERROR_CODE_MAP: Readonly<Record<number, string>> = {
  0: 'GATT_SUCCESS',
  8: 'GATT_CONN_TIMEOUT',
  19: 'GATT_CONN_TERMINATE_PEER_USER',
  22: 'GATT_CONN_TERMINATE_LOCAL_HOST',
  34: 'GATT_CONN_LMP_TIMEOUT',
  62: 'GATT_CONN_FAIL_ESTABLISH',
  129: 'GATT_INTERNAL_ERROR',
  133: 'GATT_ERROR',
  137: 'GATT_AUTH_FAIL',
  143: 'GATT_CONNECTION_CONGESTED',
  147: 'GATT_CONNECTION_TIMEOUT',
  256: 'GATT_CONN_CANCEL',
  257: 'GATT_FAILURE',
};

/** Error codes of Apple's Bluetooth framework. */
export const BLE_IOS_ERROR_CODE_MAP: Readonly<Record<number, string>> = {
  0: 'Unknown',
  1: 'InvalidParameters',
  2: 'InvalidHandle',
  3: 'NotConnected',
  4: 'OutOfSpace',
  5: 'OperationCancelled',
  6: 'ConnectionTimeout',
  7: 'PeripheralDisconnected',
  8: 'UuidNotAllowed',
  9: 'AlreadyAdvertising',
  10: 'ConnectionFailed',
  11: 'ConnectionLimitReached',
  12: 'UnknownDevice',
  13: 'OperationNotSupported',
  14: 'PeerRemovedPairingInformation',
  15: 'EncryptionTimedOut',
};
