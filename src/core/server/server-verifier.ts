import { httpsToHttp, isHttpsUrl, removeTrailingSlashes } from './server-url';
import { SERVER_TIMEOUT_MS, type ServerVerificationResult } from './server-verification';

export interface VerificationOptions {
  timeout?: number;
  /** Retries over http when the server can't be reached over https. Default: true. */
  allowHttpFallback?: boolean;
}

/** Checks servers. Identical checks at the same time share one request. */
export class ServerVerifier {
  private readonly pendingVerifications = new Map<string, Promise<ServerVerificationResult>>();

  constructor(
    private readonly requestHealth: (url: string, timeoutMs: number) => Promise<ServerVerificationResult>,
  ) {}

  verify(url: string, options: VerificationOptions = {}): Promise<ServerVerificationResult> {
    const { timeout = SERVER_TIMEOUT_MS, allowHttpFallback = true } = options;
    const base = removeTrailingSlashes(url);
    const key = `${base}|${timeout}|${allowHttpFallback}`;
    const pending = this.pendingVerifications.get(key);
    if (pending) return pending;
    const verification = this.run(base, timeout, allowHttpFallback).finally(() => {
      this.pendingVerifications.delete(key);
    });
    this.pendingVerifications.set(key, verification);
    return verification;
  }

  private async run(base: string, timeout: number, allowHttpFallback: boolean) {
    const result = await this.requestHealth(base, timeout);
    if (result.kind !== 'unreachable' || !allowHttpFallback || !isHttpsUrl(base)) return result;
    return this.requestHealth(httpsToHttp(base), timeout);
  }
}
