import type { BlePeripheral } from '@/ble/ble-peripheral';

/**
 * Sorts the devices of a scan by the signal strength at their discovery, the strongest first. Later readings don't
 * change the order, so that the user doesn't tap the wrong row.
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
