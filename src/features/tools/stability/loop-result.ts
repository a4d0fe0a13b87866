import type { TransmissionTestResult } from '@/device-ops/actions/ble-transmission-test-action';

export interface LoopResult extends TransmissionTestResult {
  /** End of the loop, in Unix milliseconds. */
  timestamp: number;
}

const average = (values: readonly number[]) =>
  values.length ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;

/** The signal averages exclude loops without a measured RSSI, and the average duration excludes failed loops. */
export function summarizeLoops(results: readonly LoopResult[]) {
  const heard = results.filter(({ rssi }) => rssi !== 0);
  const good = results.filter(({ success }) => success);
  return {
    avgSignal: average(heard.map(({ signal }) => signal)),
    avgRssi: average(heard.map(({ rssi }) => rssi)),
    avgDuration: average(good.map(({ duration }) => duration)),
    successRate: results.length ? (good.length / results.length) * 100 : 0,
    failed: results.length - good.length,
  };
}
