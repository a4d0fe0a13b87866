import { translate } from '@/i18n/i18n';
import { type LoopResult, summarizeLoops } from './loop-result';
import type { TestLogEntry } from './test-log-entry';

type Line = Pick<TestLogEntry, 'type' | 'message'>;

export const describeStart = (loopCount: number, interval: number): Line => ({
  type: 'info',
  message: translate('app.bleTest.log.started', {
    loopCount: translate('app.bleTest.loopCount'),
    loopCountValue: loopCount,
    interval: translate('app.bleTest.interval'),
    intervalValue: interval,
  }),
});

export function describeLoop(index: number, { success, errorMessage, ...measures }: LoopResult): Line {
  if (!success) {
    const values = { index, status: translate('common.status.failed'), error: errorMessage };
    return { type: 'error', message: translate('app.bleTest.log.failed', values) };
  }
  return {
    type: 'success',
    message: translate('app.bleTest.log.success', {
      index,
      status: translate('common.status.success'),
      duration: translate('common.fields.duration'),
      durationValue: measures.duration,
      rssi: measures.rssi,
      sentReceived: translate('app.bleTest.sentReceived'),
      sent: measures.sentBytes,
      received: measures.receivedBytes,
    }),
  };
}

export function describeCompletion(results: readonly LoopResult[]): Line {
  const { successRate, avgDuration } = summarizeLoops(results);
  return {
    type: 'info',
    message: translate('app.bleTest.log.completed', {
      successRate: translate('app.bleTest.successRate'),
      successRateValue: successRate.toFixed(1),
      avgDuration: translate('app.bleTest.avgDuration'),
      avgDurationValue: Math.round(avgDuration),
    }),
  };
}
