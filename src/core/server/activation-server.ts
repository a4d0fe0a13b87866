import { httpsToHttp, removeTrailingSlashes } from './server-url';

/** Where a device registers, and a gateway when the server's address names no port. */
export const DEVICE_SERVER_PORT = 80;
export const DEVICE_ACTIVATION_PATH = '/api/v1/auth/device/activate';
export const GATEWAY_ACTIVATION_PATH = '/api/v1/auth/gateway/activate';

export interface ActivationServerEndpoint {
  /** Scheme and host. */
  serverAddress: string;
  activatePort: number;
  /** The path of the server's address, empty for the root. */
  basePath: string;
}

export interface ActivationServerConfig
  extends Pick<ActivationServerEndpoint, 'serverAddress' | 'activatePort'> {
  activatePath: string;
}

/** Takes a server's address apart for a gateway, which speaks http only. */
export function parseActivationEndpoint(serverUrl: string): ActivationServerEndpoint {
  // Rewritten first: a stated port 443 would otherwise be dropped as the default of https.
  const { protocol, hostname, port, pathname } = new URL(httpsToHttp(serverUrl));
  const host = hostname.includes(':') && !hostname.startsWith('[') ? `[${hostname}]` : hostname;
  return {
    serverAddress: `${protocol}//${host}`,
    activatePort: port ? Number(port) : DEVICE_SERVER_PORT,
    basePath: removeTrailingSlashes(pathname),
  };
}
