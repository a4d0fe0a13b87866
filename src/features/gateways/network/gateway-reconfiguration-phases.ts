import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import { GatewayManagerInstance } from '@/device-ops/wiring';
import type { PhaseTools, RunPhase } from '@/nearby/phased-run/use-phased-run';
import type { RunWithBleReconnect } from '@/nearby/run-with-ble-reconnect';
import { buildGatewayNetworkPatch, type GatewayNetworkConfig } from '../data/gateway-network-config';
import { waitForGatewayPlatform } from '../data/wait-for-gateway-platform';

export type GatewayReconfigurationPhase = 'writingNetwork' | 'configuringGateway' | 'connectingPlatform';

export interface GatewayReconfiguration {
  config: GatewayNetworkConfig;
  /** Changes when the gateway is connected anew. */
  getPeripheralId: () => string | undefined;
  runWithBleReconnect: RunWithBleReconnect;
}

/** Until then a gateway still speaks of the network that it leaves. */
const SETTLING_MS = 2000;

const writeNetwork = ({ config, getPeripheralId }: GatewayReconfiguration) =>
  GatewayManagerInstance.write(buildGatewayNetworkPatch(config), getPeripheralId());

async function letItSettle(_run: GatewayReconfiguration, { signal, describe }: PhaseTools): Promise<void> {
  describe('common.messages.processing');
  await sleepWithSignal(SETTLING_MS, { signal });
}

const reachPlatform = ({ getPeripheralId, runWithBleReconnect }: GatewayReconfiguration, tools: PhaseTools) =>
  waitForGatewayPlatform(
    () => runWithBleReconnect(() => GatewayManagerInstance.read(getPeripheralId()), tools.signal),
    tools,
  );

/** Gives a gateway another network, and waits until it has found the platform from there. */
export const GATEWAY_RECONFIGURATION_PHASES: readonly RunPhase<
  GatewayReconfigurationPhase,
  GatewayReconfiguration
>[] = [
  {
    phase: 'writingNetwork',
    run: async (run) => writeNetwork(run),
    doneText: 'common.messages.success',
    failedText: 'common.messages.failed',
  },
  {
    phase: 'configuringGateway',
    run: letItSettle,
    doneText: 'common.messages.success',
    failedText: 'common.messages.failed',
  },
  {
    phase: 'connectingPlatform',
    run: reachPlatform,
    doneText: 'device.add.gatewayConfiguration.status.connected',
    failedText: 'common.messages.failed',
  },
];
