export type EventDetailVariant =
  | 'statusOnline'
  | 'statusOffline'
  | 'statusRevoked'
  | 'temperatureAbnormal'
  | 'temperatureRecover'
  | 'batteryLow'
  | 'batteryRecover'
  | 'displayUpdateFailed'
  | 'rebootFailed'
  | 'otaSingleFailed'
  | 'otaAggregateFailed'
  | 'unknown';

/** If one value is missing, the other one is used for both. */
export interface ByDeviceType<Value> {
  device?: Value;
  gateway?: Value;
}

/** Translation keys and action for all events of one type. */
export interface EventDetailTemplateDefinition {
  variant: EventDetailVariant;
  titleKey: string;
  titleKeyByDeviceType?: ByDeviceType<string>;
  summaryKeyByDeviceType: ByDeviceType<string>;
  illustrateKeysByDeviceType?: ByDeviceType<readonly string[]>;
  action: 'viewDevice' | 'viewOta' | 'none';
}

export const EVENT_DETAIL_TEMPLATES: Readonly<Record<string, EventDetailTemplateDefinition>> = {
  'event.status.online': {
    variant: 'statusOnline',
    titleKey: 'event.type.online',
    titleKeyByDeviceType: { device: 'event.type.online.device', gateway: 'event.type.online.gateway' },
    summaryKeyByDeviceType: {
      device: 'event.detailTemplates.statusOnline.device.summary',
      gateway: 'event.detailTemplates.statusOnline.gateway.summary',
    },
    action: 'viewDevice',
  },
  'event.status.offline': {
    variant: 'statusOffline',
    titleKey: 'event.type.offline',
    titleKeyByDeviceType: { device: 'event.type.offline.device', gateway: 'event.type.offline.gateway' },
    summaryKeyByDeviceType: {
      device: 'event.detailTemplates.statusOffline.device.summary',
      gateway: 'event.detailTemplates.statusOffline.gateway.summary',
    },
    illustrateKeysByDeviceType: {
      device: ['event.detailTemplates.statusOffline.device.illustrate.onsiteCheck'],
      gateway: ['event.detailTemplates.statusOffline.gateway.illustrate.checkConnection'],
    },
    action: 'viewDevice',
  },
  'event.status.revoked': {
    variant: 'statusRevoked',
    titleKey: 'event.type.revoked',
    titleKeyByDeviceType: { device: 'event.type.revoked.device', gateway: 'event.type.revoked.gateway' },
    summaryKeyByDeviceType: {
      device: 'event.detailTemplates.statusRevoked.device.summary',
      gateway: 'event.detailTemplates.statusRevoked.gateway.summary',
    },
    illustrateKeysByDeviceType: {
      device: [
        'event.detailTemplates.statusRevoked.device.illustrate.historyRetained',
        'event.detailTemplates.statusRevoked.device.illustrate.pendingTasksCanceled',
        'event.detailTemplates.statusRevoked.device.illustrate.takeoverAgain',
      ],
    },
    action: 'viewDevice',
  },
  'event.temperature.abnormal': {
    variant: 'temperatureAbnormal',
    titleKey: 'event.type.temperatureAbnormal',
    titleKeyByDeviceType: { device: 'event.type.temperatureAbnormal.device' },
    summaryKeyByDeviceType: { device: 'event.detailTemplates.temperatureAbnormal.device.summary' },
    illustrateKeysByDeviceType: {
      device: [
        'event.detailTemplates.temperatureAbnormal.device.illustrate.temperatureAbnormal',
        'event.detailTemplates.temperatureAbnormal.device.illustrate.onsiteCheck',
      ],
    },
    action: 'viewDevice',
  },
  'event.temperature.recover': {
    variant: 'temperatureRecover',
    titleKey: 'event.type.temperatureRecover',
    titleKeyByDeviceType: {
      device: 'event.type.temperatureRecover.device',
      gateway: 'event.type.temperatureRecover.gateway',
    },
    summaryKeyByDeviceType: {
      device: 'event.detailTemplates.temperatureRecover.device.summary',
      gateway: 'event.detailTemplates.temperatureRecover.gateway.summary',
    },
    action: 'viewDevice',
  },
  'event.battery.low': {
    variant: 'batteryLow',
    titleKey: 'event.type.batteryLow',
    titleKeyByDeviceType: { device: 'event.type.batteryLow.device' },
    summaryKeyByDeviceType: { device: 'event.detailTemplates.batteryLow.device.summary' },
    illustrateKeysByDeviceType: {
      device: [
        'event.detailTemplates.batteryLow.device.illustrate.offlineRisk',
        'event.detailTemplates.batteryLow.device.illustrate.replaceBattery',
      ],
    },
    action: 'viewDevice',
  },
  'event.battery.recover': {
    variant: 'batteryRecover',
    titleKey: 'event.type.batteryRecover',
    titleKeyByDeviceType: { device: 'event.type.batteryRecover.device' },
    summaryKeyByDeviceType: { device: 'event.detailTemplates.batteryRecover.device.summary' },
    action: 'viewDevice',
  },
  'event.display.update_failed': {
    variant: 'displayUpdateFailed',
    titleKey: 'event.type.displayUpdateFailed',
    titleKeyByDeviceType: { device: 'event.type.displayUpdateFailed.device' },
    summaryKeyByDeviceType: { device: 'event.detailTemplates.displayUpdateFailed.device.summary' },
    action: 'viewDevice',
  },
  'event.reboot.failed': {
    variant: 'rebootFailed',
    titleKey: 'event.type.rebootFailed',
    titleKeyByDeviceType: {
      device: 'event.type.rebootFailed.device',
      gateway: 'event.type.rebootFailed.gateway',
    },
    summaryKeyByDeviceType: {
      device: 'event.detailTemplates.rebootFailed.summary',
      gateway: 'event.detailTemplates.rebootFailed.summary',
    },
    action: 'viewDevice',
  },
  'event.firmware.upgrade_failed': {
    variant: 'otaSingleFailed',
    titleKey: 'event.type.otaUpgradeFailed',
    summaryKeyByDeviceType: { device: 'event.detailTemplates.otaSingleFailed.summary' },
    illustrateKeysByDeviceType: {
      device: ['event.detailTemplates.otaSingleFailed.illustrate.retryUpgrade'],
    },
    action: 'viewOta',
  },
};

/** For a failed upgrade event with a task id: the task may include many devices. */
export const OTA_AGGREGATE_FAILED_TEMPLATE: EventDetailTemplateDefinition = {
  variant: 'otaAggregateFailed',
  titleKey: 'event.type.otaUpgradeFailed',
  summaryKeyByDeviceType: { device: 'event.detailTemplates.otaAggregateFailed.summary' },
  illustrateKeysByDeviceType: {
    device: ['event.detailTemplates.otaAggregateFailed.illustrate.retryUpgrade'],
  },
  action: 'viewOta',
};

export const UNKNOWN_EVENT_TEMPLATE: EventDetailTemplateDefinition = {
  variant: 'unknown',
  titleKey: 'event.type.unknown',
  summaryKeyByDeviceType: { device: 'event.detailTemplates.unknown.summary' },
  action: 'none',
};

export const KNOWN_EVENT_TYPES: readonly string[] = [
  'event.status.online',
  'event.status.offline',
  'event.status.revoked',
  'event.battery.low',
  'event.battery.recover',
  'event.temperature.abnormal',
  'event.temperature.recover',
  'event.display.update_failed',
  'event.firmware.upgrade_failed',
  'event.reboot.failed',
];

/** The three parts of one sentence. `link` is shown as a link to the upgrade task. */
export const OTA_AGGREGATE_RETRY_ILLUSTRATE_KEYS = {
  prefix: 'event.detailTemplates.otaAggregateFailed.illustrate.retryUpgradePrefix',
  link: 'event.detailTemplates.otaAggregateFailed.illustrate.retryUpgradeLink',
  suffix: 'event.detailTemplates.otaAggregateFailed.illustrate.retryUpgradeSuffix',
} as const;
