import type { ble as english } from '../en-US/ble';

export const ble: Record<keyof typeof english, string> = {
  'ble.connect.timeout': '连接超时',
  'ble.permissions.goToSettings': '前往设置',
  'ble.scanFailedMessage': '无法开始扫描，请重试',
  'ble.status.abnormal': '蓝牙状态异常',
  'ble.status.abnormalDesc': '蓝牙状态异常，请稍后重试',
  'ble.status.initializing': '蓝牙初始化中',
  'ble.status.initializingDesc': '蓝牙正在初始化，请稍候',
  'ble.status.poweredOff': '蓝牙已关闭',
  'ble.status.poweredOffDesc': '请在系统设置中开启蓝牙，以便搜索附近的设备',
  'ble.status.unauthorized': '蓝牙未授权',
  'ble.status.unauthorizedDesc': '请在系统设置中允许本应用使用蓝牙，以便搜索和连接设备',
  'ble.status.unknown': '蓝牙状态未知',
  'ble.status.unknownDesc': '蓝牙状态未知，请检查手机',
  'ble.status.unsupported': '不支持蓝牙',
  'ble.status.unsupportedDesc': '当前手机不支持蓝牙',
};
