import { LATENCY_THRESHOLDS, type LatencyResult } from '@/core/server/server-verification';
import type { TextKey } from '@/i18n/resources';
import { tv } from '@/ui/kit/tv';

export type ServerStatusLevel = 'connected' | 'slow' | 'warning' | 'unknown' | 'error';

/** A server that has not been checked yet has the level "error". */
export function getStatusLevelFromLatency(
  status?: LatencyResult['status'],
  ms?: number | null,
): ServerStatusLevel {
  if (status === 'unknown') return 'unknown';
  if (status !== 'ok' || ms === undefined || ms === null) return 'error';
  if (ms < LATENCY_THRESHOLDS.FAST) return 'connected';
  return ms < LATENCY_THRESHOLDS.SLOW ? 'slow' : 'warning';
}

/** Accessible names of the status colors. */
export const statusNames: Record<ServerStatusLevel, TextKey> = {
  connected: 'app.serverConfig.connected',
  slow: 'app.serverConfig.connected',
  warning: 'app.serverConfig.connected',
  unknown: 'app.serverConfig.statusUnknown',
  error: 'app.serverConfig.unavailable',
};

export const getStatusIconName = (level: ServerStatusLevel) => (level === 'error' ? 'flash-off' : 'flash');

export const statusBadgeStyle = tv({
  base: 'h-5 flex-row items-center gap-1 rounded-full px-2',
  variants: {
    level: {
      connected: 'bg-primary-50',
      slow: 'bg-warning-50',
      warning: 'bg-error-50',
      unknown: 'bg-warning-50',
      error: 'bg-error-50',
    },
  },
});

const wordColors = {
  connected: 'text-primary-600',
  slow: 'text-warning-600',
  warning: 'text-error-600',
  unknown: 'text-warning-600',
  error: 'text-error-600',
};

export const statusTextStyle = tv({
  base: 'font-medium tabular-nums',
  variants: { level: wordColors },
});

export const statusIconStyle = tv({ variants: { level: wordColors } });

export const statusDotStyle = tv({
  base: 'size-2 rounded-full',
  variants: {
    level: {
      connected: 'bg-success-normal',
      slow: 'bg-warning-normal',
      warning: 'bg-error-normal',
      unknown: 'bg-warning-normal',
      error: 'bg-error-normal',
    },
  },
});
