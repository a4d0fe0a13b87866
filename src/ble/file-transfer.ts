import type { ChildLogger } from '@/core/log/create-logger';
import { throwIfAborted } from '@/core/timing/cancellation';
import { runWithTimeout } from '@/core/timing/run-with-timeout';
import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import type { BleConfig } from './ble-config';

const PACKET_LIMIT_MS = 5000;
const DEFAULT_INTERVAL_MS = 20;

export interface TransferFileOptions {
  data: number[];
  peripheralId?: string;
  serviceUUID?: string;
  characteristicUUID?: string;
  packetByteSize?: number;
  packetIntervalMs?: number;
  signal?: AbortSignal;
  onProgress?: (sent: number, total: number) => void;
}

type TransferPlan = TransferFileOptions &
  Required<
    Pick<TransferFileOptions, 'serviceUUID' | 'characteristicUUID' | 'packetByteSize' | 'packetIntervalMs'>
  >;

/** Fills what the caller leaves open from the configuration, and refuses what makes no sense. */
export function planTransfer(options: TransferFileOptions, config: BleConfig): TransferPlan {
  const plan = {
    ...options,
    serviceUUID: options.serviceUUID ?? config.fileTransferServiceUUID ?? config.serviceUUID,
    characteristicUUID:
      options.characteristicUUID ?? config.fileTransferCharacteristicUUID ?? config.writeCharacteristicUUID,
    packetByteSize: options.packetByteSize ?? config.fileTransferPacketByteSize ?? config.maxByteSize,
    packetIntervalMs: options.packetIntervalMs ?? config.fileTransferPacketIntervalMs ?? DEFAULT_INTERVAL_MS,
  };
  if (plan.packetByteSize <= 0) throw new Error('packetByteSize must be greater than 0');
  if (plan.packetIntervalMs < 0) throw new Error('packetIntervalMs cannot be negative');
  throwIfAborted(plan.signal);
  return plan;
}

/** Logs the first packet, the last one, and one in every tenth of the file. */
function createProgressLog(total: number, logger: ChildLogger) {
  let loggedDecile = -1;
  return (sent: number, packetBytes: number) => {
    const percent = Math.round((sent / total) * 100);
    const decile = Math.floor(percent / 10);
    if (decile <= loggedDecile && sent !== total) return;
    loggedDecile = decile;
    logger.debug('transfer file progress', { sent, total, percent, packetBytes });
  };
}

/** Writes the data packet by packet; the pause between them lets the device store what it has. */
export async function sendPackets(
  { data, packetByteSize, packetIntervalMs, signal, onProgress }: TransferPlan,
  write: (packet: number[], isLast: boolean) => Promise<void>,
  logger: ChildLogger,
): Promise<void> {
  const total = data.length;
  const logProgress = createProgressLog(total, logger);
  let sent = 0;
  while (sent < total) {
    throwIfAborted(signal);
    const packet = data.slice(sent, sent + packetByteSize);
    sent += packet.length;
    const written = write(packet, sent === total);
    await runWithTimeout(written, PACKET_LIMIT_MS, 'transfer file write timeout', signal);
    onProgress?.(sent, total);
    logProgress(sent, packet.length);
    if (sent < total && packetIntervalMs > 0) await sleepWithSignal(packetIntervalMs, { signal });
  }
}
