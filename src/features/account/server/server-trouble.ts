import { isServerVerificationUsable, type ServerVerificationResult } from '@/core/server/server-verification';
import { getAnsweringUrl, isWithoutHttps } from './private-servers';

/** What to tell about a server that was checked and can't be used. */
export const getServerTroubleKey = ({ kind }: ServerVerificationResult) =>
  kind === 'unreachable' ? 'app.serverConfig.serverUnreachable' : 'app.serverConfig.serverUnavailable';

/** Why an address wasn't saved: its server fails, or else is on the list already. */
export const getServerRefusalKey = (verification?: ServerVerificationResult) =>
  verification && !isServerVerificationUsable(verification)
    ? getServerTroubleKey(verification)
    : 'app.serverConfig.serverExists';

/** What is worth knowing about a server that was saved under the given address all the same. */
export function getServerHintKey(url: string, verification?: ServerVerificationResult) {
  const answeringUrl = verification && getAnsweringUrl(verification);
  if (answeringUrl && isWithoutHttps(url, answeringUrl)) return 'app.serverConfig.savedWithoutHttps';
  return verification?.kind === 'legacy' ? 'app.serverConfig.statusUnknownHint' : undefined;
}
