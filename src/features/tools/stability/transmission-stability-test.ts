import { createStore } from 'zustand';
import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import {
  MISSING_FIELD,
  type TransmissionTestResult,
} from '@/device-ops/actions/ble-transmission-test-action';
import { DeviceManager } from '@/device-ops/wiring';
import { translate } from '@/i18n/i18n';
import type { TextKey } from '@/i18n/resources';
import { readCurrentPeripheral } from '@/nearby/read-current-peripheral';
import { resolveBleErrorMessage } from '@/nearby/resolve-ble-error-message';
import type { LoopResult } from './loop-result';
import { describeCompletion, describeLoop, describeStart } from './stability-log';
import type { TestLogEntry } from './test-log-entry';

export interface StabilityTestConfig {
  /** Integer, at least 1. */
  loopCount: number;
  /** Milliseconds between two loops. */
  interval: number;
}

interface StabilityTestState {
  config: StabilityTestConfig;
  isTesting: boolean;
  results: readonly LoopResult[];
  logs: readonly TestLogEntry[];
}

/** `notice` is logged when the end is requested, and `outcome` when the test has ended. */
const EARLY_ENDS = {
  stopped: { notice: 'app.bleTest.log.stopping', outcome: 'app.bleTest.log.stopped' },
  disconnected: { notice: 'app.bleTest.log.deviceDisconnected', outcome: 'app.bleTest.log.disconnected' },
} as const satisfies Record<string, { notice: TextKey; outcome: TextKey }>;

function translateFailure(result: TransmissionTestResult): TransmissionTestResult {
  const [, field] = result.errorMessage?.split(MISSING_FIELD) ?? [];
  return field ? { ...result, errorMessage: translate('app.bleTest.missingField', { field }) } : result;
}

/** Never rejects: an error before the request also counts as a failed loop. */
async function exchange(): Promise<TransmissionTestResult> {
  const startedAt = Date.now();
  try {
    return translateFailure(await DeviceManager.transmissionTest());
  } catch (error) {
    const errorMessage = resolveBleErrorMessage(error, translate);
    const duration = Date.now() - startedAt;
    return { success: false, duration, rssi: 0, signal: 0, sentBytes: 0, receivedBytes: 0, errorMessage };
  }
}

/**
 * Sends small requests to the connected device, one after the other. A pending request can't be cancelled, so the test
 * stops when it has finished. The public methods are bound.
 */
export class TransmissionStabilityTest {
  readonly store = createStore<StabilityTestState>(() => ({
    config: { loopCount: 20, interval: 500 },
    isTesting: false,
    results: [],
    logs: [],
  }));
  private earlyEnd?: keyof typeof EARLY_ENDS;
  private pause = new AbortController();

  readonly updateConfig = (partial: Partial<StabilityTestConfig>): void => {
    const { loopCount, interval } = { ...this.state.config, ...partial };
    this.store.setState({ config: { loopCount: Math.max(1, Math.floor(loopCount)), interval } });
  };

  readonly startTest = async (): Promise<void> => {
    if (this.state.isTesting) return;
    this.earlyEnd = undefined;
    this.pause = new AbortController();
    this.store.setState({ isTesting: true, results: [], logs: [] });
    const { loopCount, interval } = this.state.config;
    this.log(describeStart(loopCount, interval));
    while (!this.isOver) {
      this.addResult({ ...(await exchange()), timestamp: Date.now() });
      // Switching Bluetooth off ends the connection without a `disconnect` event.
      if (!readCurrentPeripheral()?.connected) this.notifyDisconnect();
      if (!this.isOver) await this.waitForNextLoop();
    }
    this.logEnd();
    this.store.setState({ isTesting: false });
  };

  readonly stopTest = (): void => this.endEarly('stopped');

  readonly notifyDisconnect = (): void => this.endEarly('disconnected');

  readonly clearResults = (): void => this.store.setState({ results: [], logs: [] });

  readonly log = (line: Pick<TestLogEntry, 'type' | 'message'>): void =>
    this.store.setState(({ logs }) => ({ logs: [...logs, { ...line, timestamp: Date.now() }] }));

  private get state(): StabilityTestState {
    return this.store.getState();
  }

  private get isOver(): boolean {
    const { results, config } = this.state;
    return this.earlyEnd !== undefined || results.length >= config.loopCount;
  }

  private endEarly(end: keyof typeof EARLY_ENDS): void {
    if (!this.state.isTesting || this.earlyEnd) return;
    this.earlyEnd = end;
    this.log({ type: 'warning', message: translate(EARLY_ENDS[end].notice) });
    this.pause.abort();
  }

  /** Waits even if the interval is 0, so that the screen can update between two loops. */
  private async waitForNextLoop(): Promise<void> {
    const { signal } = this.pause;
    await sleepWithSignal(this.state.config.interval, { signal }).catch((error) => {
      if (!signal.aborted) throw error;
    });
  }

  private addResult(result: LoopResult): void {
    this.store.setState(({ results }) => ({ results: [...results, result] }));
    this.log(describeLoop(this.state.results.length, result));
  }

  private logEnd(): void {
    const { results, config } = this.state;
    if (!this.earlyEnd) {
      this.log(describeCompletion(results));
      return;
    }
    const values = { completed: results.length, total: config.loopCount };
    this.log({ type: 'warning', message: translate(EARLY_ENDS[this.earlyEnd].outcome, values) });
  }
}
