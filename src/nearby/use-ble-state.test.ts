import { SimulatedRadio } from '@dev/devices/radio';
import { act, renderHook } from '@testing-library/react-native';
import { BleError } from '@/ble/ble-error';
import { type BleStateOptions, useBleState } from './use-ble-state';
import { replaceBleManager } from './wiring.fixture';

jest.mock('@/device-ops/wiring', () => jest.requireActual('./wiring.fixture'));
jest.useFakeTimers();

async function renderState(options?: BleStateOptions, prepare?: (radio: SimulatedRadio) => void) {
  const radio = new SimulatedRadio([]);
  prepare?.(radio);
  replaceBleManager(radio);
  const hook = await renderHook(() => useBleState(options));
  await act(async () => {});
  return { radio, hook, current: () => hook.result.current };
}

it('has a message while Bluetooth is off, and none when it is on', async () => {
  const onStateChange = jest.fn();
  const { radio, current } = await renderState({ onStateChange }, (phone) => phone.setState('off'));
  expect(current()).toMatchObject({ bleState: 'off', isBleReady: false, isInitializing: false });
  expect(current().stateContent).toMatchObject({
    title: 'Bluetooth is off',
    buttonText: 'Go to Settings',
    showImage: true,
    hasAction: true,
  });
  await act(async () => radio.setState('on'));
  expect(current()).toMatchObject({ bleState: 'on', isBleReady: true, stateContent: null });
  expect(onStateChange).toHaveBeenLastCalledWith('on', true);
});

it.each([
  [
    'a refused permission',
    BleError.create('PERMISSION_NOT_GRANTED'),
    'unauthorized',
    'Bluetooth not authorized',
  ],
  ['any other error', 'No bluetooth support', 'unknown', 'Bluetooth status unknown'],
])('catches %s during initialization and sets the matching state', async (_, failure, bleState, title) => {
  const onInitError = jest.fn();
  const { current } = await renderState({ onInitError }, (radio) => {
    jest.spyOn(radio, 'start').mockRejectedValue(failure);
  });
  expect(current()).toMatchObject({ bleState, initError: expect.any(Error) });
  expect(current().stateContent?.title).toBe(title);
  expect(onInitError).toHaveBeenCalledTimes(1);
});

it('does not initialize when the screen unmounts before `initDelay` has passed', async () => {
  const start = jest.fn();
  const { hook, radio } = await renderState({ initDelay: 500 }, (phone) => {
    jest.spyOn(phone, 'start').mockImplementation(start);
  });
  await act(() => jest.advanceTimersByTimeAsync(200));
  await hook.unmount();
  await jest.advanceTimersByTimeAsync(1000);
  expect(start).not.toHaveBeenCalled();
  expect(radio.events.listenerCount).toBe(0);
});

it('initializes again when the user returns from the settings', async () => {
  const onInitialized = jest.fn();
  const { current } = await renderState({ onInitialized }, (radio) => {
    const refusal = BleError.create('PERMISSION_NOT_GRANTED');
    jest.spyOn(radio, 'start').mockRejectedValueOnce(refusal);
  });
  expect(current().bleState).toBe('unauthorized');
  await act(() => current().goToSettings());
  expect(onInitialized).toHaveBeenCalledWith('on', true);
  expect(current()).toMatchObject({ bleState: 'on', initError: null });
});
