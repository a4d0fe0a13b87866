import type { ServerConfig, ServerConfigStore } from './server-config-store';
import { httpsToHttp } from './server-url';

// `officialNodeId` is meaningless for a private server: after a restart, it is set to the default.
const getChosenId = ({ type, officialNodeId, privateNodeId }: ServerConfig) =>
  type === 'official' ? officialNodeId : privateNodeId;

/** Ignores a switch from https to http, which the app makes when the server only responds over http. */
function isSameServer(a: ServerConfig, b: ServerConfig): boolean {
  if (a.url === b.url) return true;
  const isSameChoice = a.type === b.type && getChosenId(a) === getChosenId(b);
  return isSameChoice && httpsToHttp(a.url) === httpsToHttp(b.url);
}

/** Calls `onOtherServer` when another server than the current one is chosen. Returns a function that unsubscribes. */
export function watchServerChoice(store: ServerConfigStore, onOtherServer: () => void): () => void {
  const initial = store.getState();
  return store.subscribe((current) => {
    if (!isSameServer(initial, current)) onOtherServer();
  });
}
