import { LORA_DEVICE_PHASES } from './lora-device-phases';

const mockJoin = jest.fn(async (_id: string) => {});
jest.mock('@/device-ops/wiring', () => ({
  DeviceManager: { reloadLoRaWAN: (id: string) => mockJoin(id) },
}));
jest.useFakeTimers();

test('a new device joins the network 3 s after its registration', async () => {
  const setup = { deviceInfo: {}, peripheralId: 'D4', isRegistered: false, onRegistered: jest.fn() };
  const tools = { signal: new AbortController().signal, describe: jest.fn() };
  void LORA_DEVICE_PHASES.at(-1)?.run(setup, tools);
  await jest.advanceTimersByTimeAsync(2900);
  expect(mockJoin).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(100);
  expect(mockJoin).toHaveBeenCalledWith('D4');
});
