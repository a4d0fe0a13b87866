import type { wifi as english } from '../en-US/wifi';

export const wifi: Record<keyof typeof english, string> = {
  'wifi.detail.ipAddress': 'IP 地址',
  'wifi.detail.reconfigureHint': '如果 WiFi 连接异常，可尝试重新配置',
  'wifi.detail.rssi': 'RSSI',
  'wifi.detail.snr': 'SNR',
  'wifi.detail.title': 'WiFi 详情',
  'wifi.errors.connectFailed': 'WiFi 连接失败，请检查网络和密码',
  'wifi.errors.scanFailed': '扫描失败',
  'wifi.list.empty': '未找到可用网络。请将设备靠近路由器，然后下拉刷新。',
  'wifi.list.title': 'WiFi 设置',
  'wifi.notConfigured': '未配置',
  'wifi.passwordOf': '“{{ssid}}”的密码',
  'wifi.reconfiguration.errors.missingPeripheral': '未获取到设备的蓝牙连接信息',
  'wifi.reconfiguration.exit': '退出配置',
  'wifi.reconfiguration.exitConfirmMessage': '配置尚未完成，已写入设备的设置不会撤销。',
  'wifi.reconfiguration.exitConfirmTitle': '确定要退出配置吗？',
};
