import type { ChildLogger } from '@/core/log/create-logger';
import { throwIfAborted } from '@/core/timing/cancellation';
import { runWithTimeout } from '@/core/timing/run-with-timeout';
import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import type { BleStateManager } from '../adapter/ble-state-manager';
import type { NativeAdapter } from '../adapter/native-adapter';
import type { BleConfig } from '../ble-config';
import { BleError } from '../ble-error';
import type { BleConnectionManager } from '../connection/ble-connection-manager';
import type { BleLink } from './ble-link';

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
function planTransfer(options: TransferFileOptions, config: BleConfig): TransferPlan {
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
async function sendPackets(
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

type Link = Pick<BleLink, 'config' | 'getServices' | 'writeWithoutResponse' | 'spendConnection'>;

/** Writes files to peripherals, one at a time to each: nothing in a packet tells which file it belongs to. */
export class FileTransfer {
  private readonly receivers = new Set<string>();

  constructor(
    private readonly link: Link,
    private readonly adapter: NativeAdapter,
    private readonly state: BleStateManager,
    private readonly connection: BleConnectionManager,
    private readonly logger: ChildLogger,
  ) {}

  async transfer(peripheralId: string, options: TransferFileOptions): Promise<void> {
    const plan = planTransfer(options, this.link.config);
    if (this.receivers.has(peripheralId)) BleError.throw('TRANSFER_IN_PROGRESS');
    this.receivers.add(peripheralId);
    try {
      await this.state.checkBleState();
      await this.connection.checkConnect(peripheralId, false);
      await this.link.getServices(peripheralId, [plan.serviceUUID]);
      await this.sendFile(peripheralId, plan);
    } catch (error) {
      // The device may still wait for the rest, and would take the next file for it.
      this.link.spendConnection(peripheralId);
      throw error;
    } finally {
      this.receivers.delete(peripheralId);
    }
  }

  private async sendFile(peripheralId: string, plan: TransferPlan): Promise<void> {
    const { serviceUUID, characteristicUUID, packetByteSize, packetIntervalMs } = plan;
    const total = plan.data.length;
    const startedAt = Date.now();
    this.logger.debug('transfer file started', { peripheralId, total, packetByteSize, packetIntervalMs });
    if (total === 0) {
      this.logger.debug('transfer file skipped because data is empty');
      plan.onProgress?.(0, 0);
      return;
    }
    const target = { peripheralId, serviceUUID, characteristicUUID, maxByteSize: packetByteSize };
    const write = async (data: number[], isLast: boolean) => {
      await this.link.writeWithoutResponse({ ...target, data, checkServices: false });
      if (isLast) await this.letPacketLeave(peripheralId);
    };
    await sendPackets(plan, write, this.logger);
    this.logger.debug('transfer file finished', { peripheralId, total, ms: Date.now() - startedAt });
  }

  /**
   * The phone answers a write when the packet before it has left. What is asked for next has to wait for this
   * one, too, and the signal is the least to ask for. The device may restart with the file that it now has: a
   * link that is lost here is no failure.
   */
  private async letPacketLeave(peripheralId: string): Promise<void> {
    await this.adapter.readRSSI(peripheralId).catch((reason) => {
      this.logger.debug('link lost after the last packet', reason);
    });
  }
}
