import type { BlePeripheral } from '@/ble/ble-peripheral';

/**
 * The order of a scan's list: the strongest first, by the signal that each had when it was first seen.
 * Later readings move no row, so that a finger hits the device it was aiming at.
 */
export class ScanOrder {
  private readonly anchors = new Map<string, { initialSignal: number; sequence: number }>();

  arrange(discovered: BlePeripheral, listed: readonly BlePeripheral[]): BlePeripheral[] {
    this.anchor(discovered);
    return listed
      .map((peripheral) => ({ peripheral, ...this.anchor(peripheral) }))
      .sort((a, b) => b.initialSignal - a.initialSignal || a.sequence - b.sequence)
      .map(({ peripheral }) => peripheral);
  }

  private anchor({ id, signal }: BlePeripheral) {
    const anchor = this.anchors.get(id) ?? { initialSignal: signal, sequence: this.anchors.size };
    this.anchors.set(id, anchor);
    return anchor;
  }
}
