import { act, renderHook } from '@testing-library/react-native';
import { startBle } from '@/nearby/wiring.fixture';
import type { AddDeviceTarget } from '../target/add-device-target';
import { confirmAddDeviceTargetType, TARGET_SCOPED_RESET_STATE } from './add-device-state';
import { useAddDeviceFlow } from './use-add-device-flow';

jest.mock('@/device-ops/wiring', () => jest.requireActual('@/nearby/wiring.fixture'));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

const target = (targetType: AddDeviceTarget['targetType']): AddDeviceTarget => ({
  source: 'qr',
  sn: '31',
  targetType,
});

async function open(connectOnly = false) {
  const { radio, ble } = await startBle();
  const { result } = await renderHook(() => useAddDeviceFlow({ connectOnly }));
  const flow = () => result.current;
  const step = () => flow().sharedState.currentStep;
  const go = (move: () => unknown) => act(async () => move());
  /** Goes back until the page would close, and returns the steps in between. */
  const retrace = async () => {
    const steps: string[] = [];
    for (let isOver = false; !isOver; ) {
      await go(() => {
        isOver = flow().goBack();
      });
      if (!isOver) steps.push(step());
    }
    return steps;
  };
  return { radio, ble, flow, step, go, retrace };
}

test.each([
  ['gateway', ['gatewayNetworkConfig', 'gatewayConfiguration', 'deviceProfile']],
  ['loraDevice', ['loraGatewaySelect', 'loraDeviceConfiguration', 'deviceProfile']],
  ['wifiDevice', ['wifiConfiguration', 'deviceConfiguration', 'deviceProfile']],
  ['unknown', ['wifiConfiguration', 'deviceConfiguration', 'deviceProfile']],
] as const)('goNext shows the setup steps for a target of type "%s"', async (type, expected) => {
  const { flow, go, step } = await open();
  await go(() => flow().updateSharedState({ ...TARGET_SCOPED_RESET_STATE, target: target(type) }));
  const steps: string[] = [];
  for (let index = 0; index < 6; index++) {
    await go(flow().goNext);
    steps.push(step());
  }
  expect(steps).toEqual(['locatePeripheral', 'deviceInfo', ...expected, 'deviceProfile']);
});

test('goBack returns to the previous steps, but skips locatePeripheral', async () => {
  const { flow, go, step, retrace } = await open();
  await go(() => {
    flow().goNext();
    flow().goNext();
    flow().goNext();
  });
  expect(step()).toBe('wifiConfiguration');
  expect(await retrace()).toEqual(['deviceInfo', 'scanDevice']);

  await go(() => flow().goTo('scanQr'));
  await go(flow().goNext);
  await go(flow().goNext);
  expect(step()).toBe('deviceInfo');
  expect(await retrace()).toEqual(['scanQr', 'scanDevice']);
});

test('shows bleCheck when Bluetooth goes off, and the device list when it is on again', async () => {
  const { radio, flow, go, step, retrace } = await open();
  await go(flow().goNext);
  await go(flow().goNext);
  await go(() => radio.setState('off'));
  expect(step()).toBe('bleCheck');
  expect(await retrace()).toEqual([]);
  await go(() => radio.setState('on'));
  expect(step()).toBe('scanDevice');
  expect(await retrace()).toEqual([]);
});

test('goNext stays on the device list if connectOnly is set', async () => {
  const { flow, go, step } = await open(true);
  await go(flow().goNext);
  expect(step()).toBe('scanDevice');
});

test('complete disconnects the selected device, and resolves even if that fails', async () => {
  const { ble, flow, go } = await open();
  const disconnect = jest.spyOn(ble, 'disconnect').mockRejectedValue('Peripheral not found');
  await go(flow().complete);
  expect(disconnect).not.toHaveBeenCalled();
  const selectedPeripheral = { id: 'D4' } as never;
  await go(() => flow().updateSharedState({ selectedPeripheral }));
  await go(flow().complete);
  expect(disconnect).toHaveBeenCalledWith('D4');
});

test.each([
  ['gateway', 'wifi', 'gateway'],
  ['loraDevice', 'wifi', 'wifiDevice'],
  ['wifiDevice', 'lora', 'loraDevice'],
  ['unknown', 'cellular', 'unknown'],
  ['wifiDevice', undefined, 'wifiDevice'],
] as const)(
  'confirmAddDeviceTargetType of a %s with communicateType "%s" returns %s',
  (type, communicateType, expected) => {
    expect(confirmAddDeviceTargetType(target(type), { communicateType }).targetType).toBe(expected);
  },
);
