import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import { GatewayManager } from '@/device-ops/gateway-manager';
import { MockConfigService } from './mock-config-service';
import { MockDataStore } from './mock-data-store';
import { pauseForOperation } from './pause-for-operation';

export class MockGatewayManager extends GatewayManager {
  override async read(peripheralId?: string): Promise<GatewayTslInfo> {
    const { readGatewayTslResult } = MockConfigService.getRuntimeConfig().ble;
    await pauseForOperation(0.5);
    if (readGatewayTslResult === 'fail') throw new Error('Mock gateway read failed');
    const info = MockDataStore.getGatewayTslInfo(peripheralId);
    if (!info) throw new Error('Mock gateway not found');
    return info;
  }

  override async write(patch: GatewayTslInfo, peripheralId?: string): Promise<void> {
    await pauseForOperation(0.5);
    MockDataStore.writeGatewayTslInfo(patch, peripheralId);
  }
}
