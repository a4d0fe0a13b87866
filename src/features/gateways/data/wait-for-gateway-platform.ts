import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import { translate } from '@/i18n/i18n';
import type { PhaseTools } from '@/nearby/phased-run/use-phased-run';
import { resolveGatewayQelConnectStatus } from './gateway-platform-connection';

/** Half a minute of polling: the gateway restarts its network before it connects to the platform. */
const MAX_READS = 15;
export const resolveGatewayQelConnectPollIntervalMs = () => 2000;

/** Polls a gateway until it is connected to the platform. Resolves with the properties of the last read. */
export async function waitForGatewayPlatform(
  read: () => Promise<GatewayTslInfo>,
  { signal, describe }: PhaseTools,
): Promise<GatewayTslInfo> {
  for (let reads = 1; ; reads++) {
    const properties = await read();
    const { labelKey, isConnected } = resolveGatewayQelConnectStatus(properties.qel_info?.connect_status);
    describe(labelKey);
    if (isConnected) return properties;
    if (reads === MAX_READS) {
      throw new Error(translate('device.add.gatewayConfiguration.errors.connectTimeout'));
    }
    await sleepWithSignal(resolveGatewayQelConnectPollIntervalMs(), { signal });
  }
}
