import type { GatewayQelInfo } from '@/device-model/gateway-tsl-info';

export interface GatewayQelAuth {
  /** Scheme and host of the platform. */
  authAddr: string;
  authPort: number;
  /** Path of the gateway's activation request. */
  authUrl: string;
  /** Activation token that the server returned when the gateway was registered. */
  authToken: string;
}

export const buildGatewayQelAuthPatch = ({ authAddr, authPort, authUrl, authToken }: GatewayQelAuth) => ({
  qel_info: { auth_addr: authAddr, auth_port: authPort, auth_url: authUrl, auth_token: authToken },
});

const CONNECTED = {
  stage: 'connected',
  labelKey: 'device.add.gatewayConfiguration.status.connected',
  isConnected: true,
  shouldContinuePolling: false,
} as const;

const CONNECTING = {
  stage: 'connecting',
  labelKey: 'device.add.gatewayConfiguration.status.connecting',
  isConnected: false,
  shouldContinuePolling: true,
} as const;

const DISCONNECTED = {
  ...CONNECTING,
  stage: 'disconnected',
  labelKey: 'device.add.gatewayConfiguration.status.disconnected',
} as const;

export type GatewayQelConnectStatus = typeof CONNECTED | typeof CONNECTING | typeof DISCONNECTED;

const STATUSES = new Map<unknown, GatewayQelConnectStatus>([
  [2, CONNECTED],
  [1, CONNECTING],
]);

export const resolveGatewayQelConnectStatus = (
  connectStatus: GatewayQelInfo['connect_status'],
): GatewayQelConnectStatus => STATUSES.get(connectStatus) ?? DISCONNECTED;
