import type { RootLogger } from '@/core/log/create-logger';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import type { BleActionApi } from './actions/ble-action-api';
import { BleReadGatewayAction } from './actions/ble-read-gateway-action';
import { BleWriteGatewayAction } from './actions/ble-write-gateway-action';

/** Operations on a gateway. `peripheralId` defaults to the current peripheral. */
export class GatewayManager {
  constructor(
    protected readonly actionApi: BleActionApi,
    protected readonly logger: RootLogger,
  ) {}

  read(peripheralId?: string): Promise<GatewayTslInfo> {
    return new BleReadGatewayAction(this.actionApi).execute(peripheralId);
  }

  /** Changes only the fields of the patch. */
  write(patch: GatewayTslInfo, peripheralId?: string): Promise<void> {
    return new BleWriteGatewayAction(this.actionApi).execute(patch, peripheralId);
  }
}
