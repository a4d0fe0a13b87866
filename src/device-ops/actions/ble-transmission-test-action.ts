import { BleError } from '@/ble/ble-error';
import { TimeCounter } from '@/core/helpers/time-counter';
import { getNestedValue } from '@/device-model/fields/nested-value';
import { BaseAction } from './base-action';

interface Measures {
  /** dBm. */
  rssi: number;
  /** 0 to 3. */
  signal: number;
  /** Without the frame around them. */
  sentBytes: number;
  receivedBytes: number;
}

export interface TransmissionTestResult extends Measures {
  success: boolean;
  /** Milliseconds. */
  duration: number;
  /** Only of a failure. */
  errorMessage?: string;
}

/** Begins the one failure text that is the same in every language; the missing field follows. */
export const MISSING_FIELD = '查询响应缺少字段: ';

const TIMER = 'BleTransmissionTest';

/** What the device's model and tables hang on is always asked for. */
const IDENTITY_KEYS = ['product_sn', 'tsl_version'];
const DEFAULT_KEYS = ['tsl_version', 'version.hardware_version', 'version.firmware_version', 'device_status'];

/** Measures the link and one small exchange. What goes wrong is part of the result. */
export class BleTransmissionTestAction extends BaseAction {
  readonly name = 'BleTransmissionTestAction';

  prepare(): Promise<void> {
    return this.api.ensureDeviceResourceContextReady();
  }

  async execute({
    queryKeys = DEFAULT_KEYS,
  }: {
    queryKeys?: readonly string[];
  } = {}): Promise<TransmissionTestResult> {
    const measures: Measures = { rssi: 0, signal: 0, sentBytes: 0, receivedBytes: 0 };
    const stop = (): number => TimeCounter.timeEnd(TIMER) ?? 0;
    TimeCounter.time(TIMER);
    try {
      await this.measure([...new Set([...IDENTITY_KEYS, ...queryKeys])], measures);
      return { success: true, duration: stop(), ...measures };
    } catch (error) {
      const duration = stop();
      const errorMessage = (error as Partial<Error> | null)?.message || String(error);
      this.logger.error(`Transmission test failed: ${errorMessage}`);
      return { success: false, duration, ...measures, errorMessage };
    }
  }

  /** Fills the measures one by one, so that a failure leaves those before it. */
  private async measure(keys: readonly string[], measures: Measures): Promise<void> {
    const { bleManager, ipsoProtocol } = this.api;
    const peripheralId = bleManager.getCurrentConnectedPeripheral()?.id;
    if (!peripheralId) BleError.throw('NOT_CONNECTED_PERIPHERAL');
    measures.rssi = await bleManager.readRSSI(peripheralId);
    measures.signal = await bleManager.getSignal(peripheralId);
    const request = ipsoProtocol.encodeRequest({ req: keys });
    measures.sentBytes = request.length;
    const reply = await this.send(request, peripheralId);
    measures.receivedBytes = reply.length;
    const response = ipsoProtocol.decodeResponse(reply);
    const missing = keys.find((key) => getNestedValue(response, key) === undefined);
    if (missing) throw new Error(MISSING_FIELD + missing);
  }
}
