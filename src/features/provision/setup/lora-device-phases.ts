import { throwIfAborted } from '@/core/timing/cancellation';
import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import { DeviceManager } from '@/device-ops/wiring';
import type { DeviceInfo } from '@/domain/device/device-info';
import { translate } from '@/i18n/i18n';
import type { PhaseTools, RunPhase } from '@/nearby/phased-run/use-phased-run';
import { type RegisteredDevice, registerDevice } from './register-device';

export type LoraDevicePhase = 'addingToPlatform' | 'configuringDevice';

export interface LoraDeviceSetup {
  deviceInfo: DeviceInfo;
  peripheralId: string;
  gatewaySn?: string;
  /** A device that the server knows by now is only told to join. */
  isRegistered: boolean;
  onRegistered: (device: RegisteredDevice) => void;
}

/** Long enough to change one's mind. */
const BEFORE_REGISTRATION_MS = 1000;

/** The gateway has to hear of the device before that one asks to join. */
const BEFORE_JOIN_MS = 3000;

async function register(setup: LoraDeviceSetup, { signal }: PhaseTools): Promise<void> {
  if (setup.isRegistered) return;
  await sleepWithSignal(BEFORE_REGISTRATION_MS, { signal });
  const { sn = '', localName } = setup.deviceInfo;
  const device = await registerDevice({ sn, name: localName || sn, gatewaySn: setup.gatewaySn });
  throwIfAborted(signal);
  setup.onRegistered(device);
}

async function rejoin(
  { isRegistered, peripheralId }: LoraDeviceSetup,
  { signal }: PhaseTools,
): Promise<void> {
  if (!isRegistered) await sleepWithSignal(BEFORE_JOIN_MS, { signal });
  await DeviceManager.reloadLoRaWAN(peripheralId);
}

/** Whatever went wrong, the user can only try again. */
const inPlainWords =
  (run: RunPhase<LoraDevicePhase, LoraDeviceSetup>['run']): typeof run =>
  async (setup, tools) => {
    try {
      await run(setup, tools);
    } catch (cause) {
      throw new Error(translate('device.add.configurationFailed'), { cause });
    }
  };

/** Makes the server know a device, and has the device join the network anew. */
export const LORA_DEVICE_PHASES: readonly RunPhase<LoraDevicePhase, LoraDeviceSetup>[] = [
  {
    phase: 'addingToPlatform',
    run: inPlainWords(register),
    doneText: 'device.add.pleaseWait',
    failedText: 'common.messages.failed',
  },
  {
    phase: 'configuringDevice',
    run: inPlainWords(rejoin),
    doneText: 'device.add.pleaseWait',
    failedText: 'common.messages.failed',
  },
];
