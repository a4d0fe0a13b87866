import type { DeviceInfo } from '@/domain/device/device-info';
import { getDeviceFrequencyBand, isDeviceGatewayFieldSelectable } from '@/domain/device/device-presentation';
import type { DeviceTelemetry } from '@/domain/device/device-resource';
import { BaseDeviceModel, type ClassWith } from './base-device-model';
import { declareFields, Property } from './fields/property';
import { buildPlainRecord } from './fields/property-model';
import { LoRaSignalModel } from './lora-signal-model';
import { LoRaWANSettingModel } from './lorawan-setting-model';

const loraFields = {
  lorawanSetting: Property({ tsl: 'lorawan_configuration_settings', propertyModel: LoRaWANSettingModel }),
  gatewayAssociationStatus: Property({ sources: { api: 'gateway_association_status' } }),
  gatewayId: Property({ sources: { api: 'gateway_id' } }),
  loraSignal: Property({
    sources: { api: 'telemetry' },
    propertyModel: LoRaSignalModel,
    fromAPI: ({ lora_rssi: rssi, lora_snr: snr }: DeviceTelemetry) =>
      LoRaSignalModel.fromPlain({ rssi, snr }),
    toAPI: ({ rssi, snr }: LoRaSignalModel) => buildPlainRecord({ lora_rssi: rssi, lora_snr: snr }),
  }),
};

/** In a model, these nested records are instances of their own classes. */
interface LoRaDeviceInfo extends DeviceInfo {
  lorawanSetting?: LoRaWANSettingModel;
  loraSignal?: LoRaSignalModel;
}

const LoRaFields = BaseDeviceModel as ClassWith<
  typeof BaseDeviceModel,
  Pick<LoRaDeviceInfo, keyof typeof loraFields>
>;

/** A device that connects to the server through a LoRa gateway. */
export class LoRaDeviceModel extends LoRaFields {
  constructor() {
    super();
    // Default, since the device doesn't report its type. Overwritten by the type in a server or app record.
    this.communicateType = 'lora';
  }

  override getGatewayAssociationStatusForDisplay(): string | undefined {
    return this.gatewayAssociationStatus;
  }

  isGatewayBound(): boolean {
    return this.gatewayAssociationStatus === 'bound' && Boolean(this.gatewayId);
  }

  isGatewaySelectable(): boolean {
    return isDeviceGatewayFieldSelectable({
      communicate_type: this.getEffectiveCommunicateType(),
      gateway_association_status: this.gatewayAssociationStatus,
    });
  }

  /** Prefers the device's own setting to the server's record. */
  getFrequencyBand(): string {
    const communicate_type = this.getEffectiveCommunicateType();
    return (
      this.lorawanSetting?.getFrequencyBandText() ||
      getDeviceFrequencyBand({ communicate_type, attributes: this.attributes })
    );
  }

  getJoinTypeText(): string {
    return this.lorawanSetting?.getJoinTypeText() ?? '-';
  }

  getDeviceClassText(): string {
    return this.lorawanSetting?.getDeviceClassText() ?? '-';
  }

  override getDeviceSignalTelemetry(): DeviceTelemetry {
    const { loraSignal, telemetry } = this;
    return {
      ...telemetry,
      lora_rssi: loraSignal?.rssi ?? telemetry?.lora_rssi,
      lora_snr: loraSignal?.snr ?? telemetry?.lora_snr,
    };
  }

  override getDeviceSignalFallbackCommunicateType(): string {
    return this.getEffectiveCommunicateType();
  }

  getEffectiveCommunicateType(): string {
    return this.communicateType ?? 'lora';
  }

  getRssiText(): string {
    return this.loraSignal?.getRssiText() ?? '-';
  }

  getSnrText(): string {
    return this.loraSignal?.getSnrText() ?? '-';
  }

  getLastReportingTimeText(): string {
    return this.getLastSyncAtText();
  }
}

declareFields(LoRaDeviceModel, loraFields);

/** For LoRa devices whose model has no class of its own. */
export class GenericLoRaDeviceModel extends LoRaDeviceModel {}
