import type { ServerConfig, ServerConfigStore } from './server-config-store';
import { httpsToHttp } from './server-url';

// After a restart the default official server's id stands beside a private choice, and means nothing there.
const getChosenId = ({ type, officialNodeId, privateNodeId }: ServerConfig) =>
  type === 'official' ? officialNodeId : privateNodeId;

/** A server that was found under http instead of https is still the one that was chosen. */
function isSameServer(a: ServerConfig, b: ServerConfig): boolean {
  if (a.url === b.url) return true;
  const isSameChoice = a.type === b.type && getChosenId(a) === getChosenId(b);
  return isSameChoice && httpsToHttp(a.url) === httpsToHttp(b.url);
}

/** For work that belongs to the server it began with: tells when another one is chosen, until it is stopped. */
export function watchServerChoice(store: ServerConfigStore, onOtherServer: () => void): () => void {
  const began = store.getState();
  return store.subscribe((current) => {
    if (!isSameServer(began, current)) onOtherServer();
  });
}
