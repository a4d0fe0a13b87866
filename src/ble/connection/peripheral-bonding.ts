import { modelName } from 'expo-device';
import type { ChildLogger } from '@/core/log/create-logger';
import type { BleStateManager } from '../adapter/ble-state-manager';
import type { NativeAdapter } from '../adapter/native-adapter';
import type { BlePeripheral } from '../ble-peripheral';
import type { BlePeripheralManager } from '../ble-peripheral-manager';

export class PeripheralBonding {
  constructor(
    private readonly adapter: NativeAdapter,
    private readonly state: BleStateManager,
    private readonly peripherals: BlePeripheralManager,
    private readonly logger: ChildLogger,
  ) {}

  async bond(id: string, pinCode: string): Promise<void> {
    if (modelName && this.state.specialModel.includes(modelName)) return;
    const bonded = await this.adapter.getBondedPeripherals();
    const isKnownHere = this.peripherals.getPeripheral(id)?.bondState === 'bonded';
    if (isKnownHere && bonded.some((peripheral) => peripheral.id === id)) {
      this.logger.debug('already bonded', id);
      return;
    }
    await this.adapter.createBond(id, pinCode);
    this.note(id, 'bonded');
  }

  async unbond(id: string): Promise<void> {
    if (this.peripherals.getPeripheral(id)?.bondState === 'unbond') {
      this.logger.debug('already unbonded', id);
      return;
    }
    await this.adapter.removeBond(id);
    this.note(id, 'unbond');
  }

  private note(id: string, bondState: BlePeripheral['bondState']): void {
    const peripheral = this.peripherals.getPeripheral(id);
    if (!peripheral) return;
    peripheral.bondState = bondState;
    this.peripherals.setPeripheral(peripheral);
  }
}
