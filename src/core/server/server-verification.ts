/** Default timeout of a health check. */
export const SERVER_TIMEOUT_MS = 5000;

/** A healthy server that responds within `FAST` ms is shown as connected, within `SLOW` ms as slow. */
export const LATENCY_THRESHOLDS = { FAST: 200, SLOW: 500 } as const;

interface Answered {
  /** The URL that responded, without a trailing slash. May use http instead of the requested https. */
  resolvedUrl: string;
  latencyMs: number;
  testedAt: number;
}

/** "legacy" is an older server, which has no health check. */
export type ServerVerificationResult =
  | ({ kind: 'healthy' } & Answered)
  | ({ kind: 'legacy'; httpStatus: number } & Answered)
  | {
      kind: 'unhealthy';
      reason: 'http' | 'response' | 'reported_unhealthy';
      testedAt: number;
      httpStatus: number;
    }
  | { kind: 'unreachable'; reason: 'timeout' | 'network'; testedAt: number };

export interface LatencyResult {
  ms: number | null;
  testedAt: number;
  status: 'ok' | 'unknown' | 'timeout' | 'error';
}

/** Returns true when the app can use the server. */
export const isServerVerificationUsable = (result: ServerVerificationResult): boolean =>
  result.kind === 'healthy' || result.kind === 'legacy';

export function toLatencyResult(result: ServerVerificationResult): LatencyResult {
  const { testedAt } = result;
  if (result.kind === 'healthy') return { ms: result.latencyMs, testedAt, status: 'ok' };
  if (result.kind === 'legacy') return { ms: result.latencyMs, testedAt, status: 'unknown' };
  const isTimeout = result.kind === 'unreachable' && result.reason === 'timeout';
  return { ms: null, testedAt, status: isTimeout ? 'timeout' : 'error' };
}
