import { getLoraSignalLevel } from '@/domain/device/device-signal-level';
import { declareFields, SubProperty } from './fields/property';
import { PropertyModel } from './fields/property-model';

const formatMeasurement = (value: unknown, unit: string) =>
  typeof value === 'number' ? `${value} ${unit}` : '-';

/** The device's signal as last received by its gateway. */
export class LoRaSignalModel extends PropertyModel {
  /** dBm. */
  rssi?: number;
  /** dB. */
  snr?: number;

  hasSignal(): boolean {
    return typeof this.rssi === 'number' || typeof this.snr === 'number';
  }

  getSignalLevel() {
    return getLoraSignalLevel({ rssi: this.rssi, snr: this.snr });
  }

  getRssiText(): string {
    return formatMeasurement(this.rssi, 'dBm');
  }

  getSnrText(): string {
    return formatMeasurement(this.snr, 'dB');
  }
}

declareFields(LoRaSignalModel, { rssi: SubProperty({ tsl: 'rssi' }), snr: SubProperty({ tsl: 'snr' }) });
