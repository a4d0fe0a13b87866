import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import { translate } from '@/i18n/i18n';
import type { PhaseTools } from '@/nearby/phased-run/use-phased-run';
import { resolveGatewayQelConnectStatus } from './gateway-platform-connection';

/** Half a minute: a gateway starts its network anew before it goes to the platform. */
const PLATFORM_READS = 15;
export const resolveGatewayQelConnectPollIntervalMs = () => 2000;

/** Reads a gateway until it has reached the platform, and gives what it said then. */
export async function waitForGatewayPlatform(
  read: () => Promise<GatewayTslInfo>,
  { signal, describe }: PhaseTools,
): Promise<GatewayTslInfo> {
  for (let reads = 1; ; reads++) {
    const properties = await read();
    const { labelKey, isConnected } = resolveGatewayQelConnectStatus(properties.qel_info?.connect_status);
    describe(labelKey);
    if (isConnected) return properties;
    if (reads === PLATFORM_READS) {
      throw new Error(translate('device.add.gatewayConfiguration.errors.connectTimeout'));
    }
    await sleepWithSignal(resolveGatewayQelConnectPollIntervalMs(), { signal });
  }
}
