import { serverConfigService } from '@/core/server/server-config-service';
import type { PrivateServer } from '@/core/server/server-config-store';
import { isHttpsUrl, removeTrailingSlashes } from '@/core/server/server-url';
import {
  isServerVerificationUsable,
  type ServerVerificationResult,
  toLatencyResult,
} from '@/core/server/server-verification';

export interface PrivateServerActionResult {
  success: boolean;
  /** Missing when the saved server wasn't found. */
  verification?: ServerVerificationResult;
  /** The new server, after one was added. */
  server?: PrivateServer;
}

/** Gets the user's consent before an address that was saved with https gives way to http. */
export type AskAboutHttp = () => Promise<boolean>;

/** A check that nobody asked for gives up no https. */
export const keepHttps: AskAboutHttp = async () => false;

const getState = () => serverConfigService.getStore().getState();

export const findPrivateServer = (id?: string): PrivateServer | undefined =>
  getState().savedPrivateServers.find((server) => server.id === id);

/**
 * Whether a saved server still has the address that was checked: it may have been changed or deleted while the
 * answer was on its way. Without an id there is nothing that could have changed.
 */
export const hasKeptAddress = (id: string | undefined, url: string): boolean =>
  id === undefined || findPrivateServer(id)?.url === url;

export function cacheLatency(id: string, verification: ServerVerificationResult): void {
  getState().setLatencyCache(id, toLatencyResult(verification));
}

/** Asks a server how it is. With the id of a saved one the answer is kept for everybody who shows it. */
export async function checkPrivateServer(url: string, id?: string): Promise<ServerVerificationResult> {
  const verification = await serverConfigService.verifyServerConnection(url, { allowHttpFallback: true });
  if (id !== undefined && hasKeptAddress(id, url)) cacheLatency(id, verification);
  return verification;
}

/** The address that answered, or nothing when the server can't be used. */
export const getAnsweringUrl = (verification: ServerVerificationResult): string | undefined =>
  isServerVerificationUsable(verification) && 'resolvedUrl' in verification
    ? verification.resolvedUrl
    : undefined;

/** Whether a server that is meant to be reached over https has answered over http alone. */
export const isWithoutHttps = (url: string, answeringUrl: string): boolean =>
  isHttpsUrl(url) && !isHttpsUrl(answeringUrl);

/** Whether the address that answered may take the place of the saved one. */
export const mayReplace = async (url: string, answeringUrl: string, ask: AskAboutHttp): Promise<boolean> =>
  !isWithoutHttps(url, answeringUrl) || (await ask());

function getHostName(url: string): string {
  try {
    return new URL(url).hostname;
  } catch {
    return url;
  }
}

/**
 * Saves a server under the address that answered. Refused: an address that is saved already, and a sixth one. An
 * aborted signal leaves everything as it is.
 */
export async function addPrivateServer(
  url: string,
  name?: string,
  signal?: AbortSignal,
): Promise<PrivateServerActionResult> {
  const verification = await checkPrivateServer(url);
  const answeringUrl = getAnsweringUrl(verification);
  if (!answeringUrl || signal?.aborted) return { success: false, verification };
  const server = serverConfigService.addPrivateServer(name || getHostName(answeringUrl), answeringUrl);
  if (!server) return { success: false, verification };
  cacheLatency(server.id, verification);
  return { success: true, verification, server };
}

export const updatePrivateServer = (id: string, name: string): boolean =>
  serverConfigService.updatePrivateServer(id, { name });

/** The server in use keeps its old address until it is selected again. An aborted signal leaves everything as it is. */
export async function updatePrivateServerUrl(
  id: string,
  url: string,
  signal?: AbortSignal,
): Promise<PrivateServerActionResult> {
  const server = findPrivateServer(id);
  if (!server) return { success: false };
  const verification = await checkPrivateServer(url);
  const answeringUrl = getAnsweringUrl(verification);
  const isRefused = !answeringUrl || !hasKeptAddress(id, server.url) || signal?.aborted;
  if (isRefused) return { success: false, verification };
  // Whoever saves the same address again hasn't agreed to http.
  const isSame = removeTrailingSlashes(url) === server.url;
  const success = isSame || serverConfigService.updatePrivateServerUrl(id, answeringUrl);
  if (success) cacheLatency(id, verification);
  return { success, verification };
}

/** The server in use stays in use, without an entry of its own. */
export const removePrivateServer = (id: string): boolean => serverConfigService.removePrivateServer(id);

export async function verifySavedPrivateServers(): Promise<void> {
  await Promise.allSettled(getState().savedPrivateServers.map(({ id, url }) => checkPrivateServer(url, id)));
}

/**
 * Checks the private server in use, and follows it to the address that answered. Gives null when the current
 * server is an official one.
 */
export async function verifyCurrentPrivateServer(
  askAboutHttp = keepHttps,
): Promise<ServerVerificationResult | null> {
  const { type, url, privateNodeId } = getState();
  if (type !== 'private') return null;
  const verification = await checkPrivateServer(url, privateNodeId);
  const answeringUrl = getAnsweringUrl(verification);
  const isInUse = () => isChosen(url, privateNodeId) && hasKeptAddress(privateNodeId, url);
  if (!answeringUrl || answeringUrl === url || !isInUse()) return verification;
  if ((await mayReplace(url, answeringUrl, askAboutHttp)) && isInUse())
    await moveTo(answeringUrl, url, privateNodeId);
  return verification;
}

const isChosen = (url: string, privateNodeId?: string): boolean => {
  const current = getState();
  return current.type === 'private' && current.url === url && current.privateNodeId === privateNodeId;
};

async function moveTo(answeringUrl: string, url: string, privateNodeId?: string): Promise<void> {
  const isSwitched = await serverConfigService.switchServer({
    type: 'private',
    url: answeringUrl,
    privateNodeId,
  });
  if (!isSwitched || !privateNodeId) return;
  if (isChosen(answeringUrl, privateNodeId) && hasKeptAddress(privateNodeId, url)) {
    serverConfigService.updatePrivateServerUrl(privateNodeId, answeringUrl);
  }
}
