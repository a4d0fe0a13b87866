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
  /** Undefined when no saved server has the id. */
  verification?: ServerVerificationResult;
  /** Only set when a server was added. */
  server?: PrivateServer;
}

/** Asks the user whether a server that was saved with https may be used over http. */
export type AskAboutHttp = () => Promise<boolean>;

/** For checks that can't ask the user: never switches from https to http. */
export const keepHttps: AskAboutHttp = async () => false;

const getState = () => serverConfigService.getStore().getState();

export const findPrivateServer = (id?: string): PrivateServer | undefined =>
  getState().savedPrivateServers.find((server) => server.id === id);

/** Returns false when the saved server was edited or deleted during the check of `url`. Always true without an id. */
export const hasKeptAddress = (id: string | undefined, url: string): boolean =>
  id === undefined || findPrivateServer(id)?.url === url;

export function cacheLatency(id: string, verification: ServerVerificationResult): void {
  getState().setLatencyCache(id, toLatencyResult(verification));
}

/** With the id of a saved server, the result is also stored in the latency cache. */
export async function checkPrivateServer(url: string, id?: string): Promise<ServerVerificationResult> {
  const verification = await serverConfigService.verifyServerConnection(url, { allowHttpFallback: true });
  if (id !== undefined && hasKeptAddress(id, url)) cacheLatency(id, verification);
  return verification;
}

/** Returns the URL that responded, which may be http instead of https. Undefined when the server is unusable. */
export const getAnsweringUrl = (verification: ServerVerificationResult): string | undefined =>
  isServerVerificationUsable(verification) && 'resolvedUrl' in verification
    ? verification.resolvedUrl
    : undefined;

/** Returns whether a server with an https URL has only responded over http. */
export const isWithoutHttps = (url: string, answeringUrl: string): boolean =>
  isHttpsUrl(url) && !isHttpsUrl(answeringUrl);

/** Asks the user before an https URL is replaced with an http one. */
export const mayReplace = async (url: string, answeringUrl: string, ask: AskAboutHttp): Promise<boolean> =>
  !isWithoutHttps(url, answeringUrl) || (await ask());

function getHostName(url: string): string {
  try {
    return new URL(url).hostname;
  } catch {
    return url;
  }
}

/** Saves the URL that responded, unless it is already saved, the list is full or `signal` is aborted. */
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

/** A server in use keeps its old URL until it is selected again. Saves nothing when `signal` is aborted. */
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
  // Saving the same URL again is no consent to http.
  const isSame = removeTrailingSlashes(url) === server.url;
  const success = isSame || serverConfigService.updatePrivateServerUrl(id, answeringUrl);
  if (success) cacheLatency(id, verification);
  return { success, verification };
}

/** If the server is in use, it stays in use. */
export const removePrivateServer = (id: string): boolean => serverConfigService.removePrivateServer(id);

export async function verifySavedPrivateServers(): Promise<void> {
  await Promise.allSettled(getState().savedPrivateServers.map(({ id, url }) => checkPrivateServer(url, id)));
}

/** Also switches to the URL that responded. Resolves with null when an official server is in use. */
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
