import type { ScanRecord } from '@/platform/ble-radio';
import type { BlePayloadService } from './ble-config';
import { BleError } from './ble-error';

export interface DisconnectReason {
  type: 'force-disconnect';
  payload: { model: string; time: string };
}

/** What is known of a peripheral. The managers share one mutable record per id. */
export interface BlePeripheral extends ScanRecord {
  name: string;
  /** The serial number in lower case; the key is there for the maker's devices only. */
  sn?: string;
  connected: boolean;
  /** When the present connection was made (ms): tells one connection from the next. */
  connectedTime: number | null;
  /** 0 (none) to 3 (good). */
  signal: number;
  bondState: 'unbond' | 'bonded';
  startNotification: boolean;
  /** The service and characteristic whose notifications are on. */
  notificationServiceKey?: string;
  /** Whether the services were discovered on this connection. */
  getServiced: boolean;
  /**
   * Something was given up on this connection. It may still be under way, and the phone may have missed that the
   * connection is lost.
   */
  isSpent?: boolean;
  payloadType?: 'ipso' | 'json' | 'unknown';
  activePayloadService?: BlePayloadService;
  disconnectReason: DisconnectReason | null;
}

/** Lowest RSSI (dBm) of each level, strongest first. */
const SIGNAL_LEVELS = [
  { atLeast: -67, level: 3 },
  { atLeast: -80, level: 2 },
  { atLeast: -95, level: 1 },
];

export function getBlePeripheralSignalLevel(rssi: number): number {
  // 127 is Bluetooth's "no reading"; a received signal is always below 0 dBm.
  if (rssi >= 0) return 0;
  return SIGNAL_LEVELS.find(({ atLeast }) => rssi >= atLeast)?.level ?? 0;
}

/** What stands in a record in place of a name, so that every list has something to show. */
export const NO_PERIPHERAL_NAME = 'N/A';

/** The name that a peripheral goes by, if it has one. */
export function getPeripheralName({ name }: Pick<BlePeripheral, 'name'>): string | undefined {
  const text = name.trim();
  return text === NO_PERIPHERAL_NAME ? undefined : text || undefined;
}

export function matchesPeripheralSn(peripheral: Pick<BlePeripheral, 'sn'>, sn: string): boolean {
  return Boolean(peripheral.sn) && peripheral.sn?.toLowerCase() === sn.trim().toLowerCase();
}

export function isPeripheralNotFoundError(error: unknown): boolean {
  return error instanceof BleError && error.name === 'PERIPHERAL_NOT_FOUND';
}

interface NotFoundSituation {
  requestedPeripheralId?: string;
  effectivePeripheralId?: string;
  bleState: string;
  peripheralManager: {
    getPeripheral(id: string): BlePeripheral | undefined;
    getCurrentConnectedPeripheral(): BlePeripheral | null;
    getAllPeripherals(): BlePeripheral[];
  };
}

/** What the log needs to explain why a send found no peripheral. */
export function buildPeripheralNotFoundContext(situation: NotFoundSituation) {
  const { requestedPeripheralId, effectivePeripheralId, bleState, peripheralManager } = situation;
  const cached = effectivePeripheralId ? peripheralManager.getPeripheral(effectivePeripheralId) : undefined;
  return {
    requestedPeripheralId,
    effectivePeripheralId,
    bleState,
    isCached: Boolean(cached),
    isConnected: cached?.connected ?? false,
    currentPeripheralId: peripheralManager.getCurrentConnectedPeripheral()?.id,
    cachedPeripheralCount: peripheralManager.getAllPeripherals().length,
  };
}
