import { BleEventManager } from '@/ble/ble-event-manager';
import type { BlePeripheral } from '@/ble/ble-peripheral';
import { createLogRecorder } from '@/ble/ble-stack.fixture';
import { BleProtocolV2 } from '@/ble/exchange/ble-protocol-v2';
import { EventEmitter } from '@/core/helpers/event-emitter';
import { KeyValueStorage } from '@/core/storage/key-value-storage';
import { BleActionApi } from './actions/ble-action-api';
import { registerDeviceActions } from './actions/device-actions';
import { JsonProtocol } from './actions/json-protocol';
import { DataCodecManager } from './codec/device-data-codec-manager';
import { IPSOProtocol } from './codec/ipso-protocol';
import { FULL_READ_ACCEPTED, fromHex, identity, toHex, WIFI_SN } from './codec/payload.fixture';
import { DeviceManager } from './device-manager';
import { DeviceManagerContext } from './device-manager-context';
import { GatewayManager } from './gateway-manager';

const FRAME_HEADER_BYTES = 8;

export const FULL_READ = 'EE';
export const FULL_REPLY = `${FULL_READ_ACCEPTED} ${identity(WIFI_SN)}`;

/** Returns the reply to a request, both in hexadecimal, or undefined for the default reply. */
export type Answer = (request: string) => string | undefined | Promise<string | undefined>;

const buildDefaultReply = (request: string) =>
  request === FULL_READ ? FULL_REPLY : `EF 01 ${request.slice(0, 2)}`;

/** Creates the device operations with a connected peripheral whose replies come from `answer`. */
export function createFakeDevice(answer: Answer = () => undefined) {
  const { logger, logged } = createLogRecorder();
  const events = new BleEventManager(logger);
  const peripheral = { id: 'P1', connectedTime: 1000 } as BlePeripheral;
  const link = { current: peripheral as BlePeripheral | null, answer };
  const requests: string[] = [];

  const bleManager = {
    getCurrentConnectedPeripheral: () => link.current,
    getPeripheral: (id: string) => (id === peripheral.id ? peripheral : undefined),
    on: events.on.bind(events),
    readRSSI: async () => -60,
    getSignal: async () => 3,
    transferFile: jest.fn(async () => {}),
  };
  const send = jest.fn(async (frame: number[], _options?: { peripheralId?: string }) => {
    const request = toHex(frame.slice(FRAME_HEADER_BYTES));
    requests.push(request);
    return fromHex((await link.answer(request)) ?? buildDefaultReply(request));
  });

  registerDeviceActions();
  const actionApi = new BleActionApi({
    dataCodecManager: DataCodecManager,
    ipsoProtocol: new IPSOProtocol({ getPassword: () => '807190', getPasswordId: () => peripheral.id }),
    jsonProtocol: new JsonProtocol(),
    logger,
    manager: bleManager,
    commander: { send },
    protocol: new BleProtocolV2(),
  });
  const context = new DeviceManagerContext(KeyValueStorage);
  const deviceManager = new DeviceManager(context, EventEmitter, logger, actionApi);
  const gatewayManager = new GatewayManager(actionApi, logger);
  const countReads = () => requests.filter((request) => request === FULL_READ).length;
  const logText = () =>
    logged.map((entry) => (entry instanceof Error ? entry.message : JSON.stringify(entry))).join();
  return {
    actionApi,
    bleManager,
    countReads,
    deviceManager,
    events,
    gatewayManager,
    link,
    logText,
    peripheral,
    requests,
    send,
  };
}
