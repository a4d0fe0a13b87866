import { textField } from '../codec/payload.fixture';
import { createFakeDevice } from '../fake-device.fixture';

const STATUS_QUERY = 'EF 01 C2';
const RESULT_QUERY = 'EF 03 DB C2 C2';

const status = (result: number) => `C2 48 0${result}`;

/** The device reports each status once, then repeats the last one. */
async function scan(statuses: number[], result = '') {
  const { deviceManager, link, requests, send } = createFakeDevice();
  await deviceManager.read();
  requests.length = 0;
  send.mockClear();
  const left = [...statuses];
  link.answer = (request) => {
    // The device is no longer the current peripheral.
    link.current = null;
    if (request === STATUS_QUERY) return status((left.length > 1 ? left.shift() : left[0]) ?? 0);
    return request === RESULT_QUERY ? result : undefined;
  };
  jest.useFakeTimers();
  const startedAt = Date.now();
  const outcome = deviceManager.scanWiFi().catch((error: unknown) => error);
  await jest.runAllTimersAsync();
  const duration = Date.now() - startedAt;
  jest.useRealTimers();
  const peripheralIds = new Set(send.mock.calls.map(([, options]) => options?.peripheralId));
  return { outcome: await outcome, requests, peripheralIds: [...peripheralIds], duration };
}

test.each([
  ['never ends', [2], 'scanning...'],
  ['fails every time', [1], 'WiFi scan failed'],
])('polls the status of a scan that %s eleven times, then rejects', async (_, statuses, message) => {
  const { outcome, requests, duration } = await scan(statuses);
  expect(outcome).toEqual(new Error(message));
  expect(requests).toEqual(['C5', ...Array(11).fill(STATUS_QUERY)]);
  expect(duration).toBe(4000 + 10 * 2000);
});

test('keeps polling after the status "failed", and returns the networks when the scan succeeds later', async () => {
  const network = `00 02 3C ${textField('办公室', 32)} 01 02 03 04 05 06`;
  const { outcome, requests, peripheralIds } = await scan([1, 0], `${status(0)} C2 49 ${network}`);
  expect(requests).toEqual(['C5', STATUS_QUERY, STATUS_QUERY, RESULT_QUERY]);
  expect(peripheralIds).toEqual(['P1']);
  expect(outcome).toMatchObject({ scanResult: 0, scannedWifi: [{ ssid: '办公室', rssi: -60 }] });
});

test('an unreadable result rejects with "Invalid Data", and one without networks is an empty list', async () => {
  expect((await scan([0], 'C2 49 01')).outcome).toEqual(new Error('Invalid Data'));
  expect((await scan([0], status(0))).outcome).toEqual({ scanResult: 0, scannedWifi: [] });
});
