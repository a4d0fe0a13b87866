import { sanitizeServerUrlForTag } from '@/core/redaction/sanitize-server-url';
import { sanitizeStringValue } from '@/core/redaction/sanitize-string-value';
import { serverConfigService } from '@/core/server/server-config-service';

/** Returns the tags of a crash event that identify the current server. */
export function resolveServerTags() {
  try {
    const { type, url, officialNodeId, privateNodeId } = serverConfigService.getConfig();
    const nodeId = type === 'official' ? officialNodeId : privateNodeId;
    return {
      server_node_type: sanitizeStringValue(type) || '-',
      server_node_id: sanitizeStringValue(nodeId ?? '') || '-',
      server_url: sanitizeServerUrlForTag(url || serverConfigService.getServerUrl()),
    };
  } catch {
    // The server configuration isn't initialized yet.
    return { server_node_type: '-', server_node_id: '-', server_url: '-' };
  }
}
