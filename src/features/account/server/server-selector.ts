import { serverConfigService } from '@/core/server/server-config-service';
import { OFFICIAL_SERVER_NODES } from '@/shell/services/official-server-nodes';
import {
  type AskAboutHttp,
  cacheLatency,
  checkPrivateServer,
  findPrivateServer,
  getAnsweringUrl,
  hasKeptAddress,
  keepHttps,
  mayReplace,
  type PrivateServerActionResult,
} from './private-servers';

/** Checks a server and switches to it. Only the last selection takes effect, even if earlier checks end later. */
export class ServerSelector {
  private lastSelection = 0;

  readonly selectOfficialServer = async (officialNodeId: string): Promise<boolean> => {
    const isLast = this.begin();
    const node = OFFICIAL_SERVER_NODES.find(({ id }) => id === officialNodeId);
    if (!node) return false;
    const allowHttpFallback = node.type === 'internal';
    const verification = await serverConfigService.verifyServerConnection(node.url, { allowHttpFallback });
    if (!isLast()) return false;
    cacheLatency(officialNodeId, verification);
    const url = getAnsweringUrl(verification);
    return url ? serverConfigService.switchServer({ type: 'official', url, officialNodeId }) : false;
  };

  readonly selectPrivateServer = async (
    privateNodeId: string,
    askAboutHttp: AskAboutHttp = keepHttps,
  ): Promise<PrivateServerActionResult> => {
    const isLast = this.begin();
    const server = findPrivateServer(privateNodeId);
    if (!server) return { success: false };
    const verification = await checkPrivateServer(server.url, privateNodeId);
    const url = getAnsweringUrl(verification);
    const isWanted = () => hasKeptAddress(privateNodeId, server.url) && isLast();
    if (!url || !isWanted() || !(await mayReplace(server.url, url, askAboutHttp)) || !isWanted())
      return { success: false, verification };

    const success = await serverConfigService.switchServer({ type: 'private', url, privateNodeId });
    if (success) {
      serverConfigService.updatePrivateServer(privateNodeId, { lastUsedAt: Date.now() });
      if (url !== server.url && hasKeptAddress(privateNodeId, server.url))
        serverConfigService.updatePrivateServerUrl(privateNodeId, url);
    }
    return { success, verification };
  };

  /** A selection that is still being checked will not take effect. */
  readonly cancelSelection = (): void => {
    this.begin();
  };

  private begin(): () => boolean {
    this.lastSelection += 1;
    const selection = this.lastSelection;
    return () => selection === this.lastSelection;
  }
}
