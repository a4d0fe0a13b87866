import { isServerVerificationUsable, type ServerVerificationResult } from '@/core/server/server-verification';
import { getAnsweringUrl, isWithoutHttps } from './private-servers';

/** Returns the message for a server that is unusable. */
export const getServerTroubleKey = ({ kind }: ServerVerificationResult) =>
  kind === 'unreachable' ? 'app.serverConfig.serverUnreachable' : 'app.serverConfig.serverUnavailable';

/** Returns the message for a server that was not saved, because it is unusable or already in the list. */
export const getServerRefusalKey = (verification?: ServerVerificationResult) =>
  verification && !isServerVerificationUsable(verification)
    ? getServerTroubleKey(verification)
    : 'app.serverConfig.serverExists';

/** Returns a warning about a server that was saved under `url`, if there is one. */
export function getServerHintKey(url: string, verification?: ServerVerificationResult) {
  const answeringUrl = verification && getAnsweringUrl(verification);
  if (answeringUrl && isWithoutHttps(url, answeringUrl)) return 'app.serverConfig.savedWithoutHttps';
  return verification?.kind === 'legacy' ? 'app.serverConfig.statusUnknownHint' : undefined;
}
