import { isServerVerificationUsable, type ServerVerificationResult } from '@/core/server/server-verification';

/** What to tell about a server that was checked and can't be used. */
export const getServerTroubleKey = ({ kind }: ServerVerificationResult) =>
  kind === 'unreachable' ? 'app.serverConfig.serverUnreachable' : 'app.serverConfig.serverUnavailable';

/** Why an address wasn't saved: its server fails, or else is on the list already. */
export const getServerRefusalKey = (verification?: ServerVerificationResult) =>
  verification && !isServerVerificationUsable(verification)
    ? getServerTroubleKey(verification)
    : 'app.serverConfig.serverExists';
