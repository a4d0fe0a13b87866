import { buildResultsCsv } from './build-results-csv';
import { buildResultsFileName } from './build-results-file-name';
import { summarizeLoops } from './loop-result';
import { TransmissionStabilityTest } from './transmission-stability-test';

const mockExchange = jest.fn();
jest.mock('@/device-ops/wiring', () => ({
  BleManager: { getCurrentConnectedPeripheral: () => ({ connected: true }) },
  DeviceManager: { transmissionTest: () => mockExchange() },
}));

const good = { success: true, duration: 40, rssi: -60, signal: 3, sentBytes: 7, receivedBytes: 26 };
const bad = { ...good, success: false, duration: 5000, rssi: -80, signal: 1, errorMessage: 'No "answer"' };

test('counts a loop that rejects as failed, and continues the test', async () => {
  mockExchange
    .mockResolvedValue(good)
    .mockResolvedValueOnce(bad)
    .mockRejectedValueOnce(new Error('No tables'));
  const test = new TransmissionStabilityTest();
  test.updateConfig({ loopCount: 4.9 });
  test.updateConfig({ interval: 0 });
  await Promise.all([test.startTest(), test.startTest()]);
  const { results, logs, isTesting } = test.store.getState();
  expect([isTesting, results.length, mockExchange.mock.calls.length]).toEqual([false, 4, 4]);
  expect(summarizeLoops(results)).toMatchObject({ successRate: 50, failed: 2, avgDuration: 40 });
  // The second loop has no RSSI, so the average excludes it.
  expect(summarizeLoops(results).avgRssi).toBeCloseTo(-200 / 3);
  expect(logs.map(({ message }) => message)).toEqual([
    'Test started - Loop Count: 4, Interval: 0ms',
    '#1 Failed - No "answer"',
    '#2 Failed - No tables',
    '#3 Success - Duration: 40ms\nRSSI: -60dBm Req/Resp: 7/26B',
    '#4 Success - Duration: 40ms\nRSSI: -60dBm Req/Resp: 7/26B',
    'Test completed - Success Rate: 50.0%, Avg Duration: 40ms',
  ]);
  test.updateConfig({ loopCount: 0.5 });
  expect(test.store.getState().config).toEqual({ loopCount: 1, interval: 0 });
});

test('translates the error about a missing field in the log and the results', async () => {
  const errorMessage = '查询响应缺少字段: device_status';
  mockExchange.mockResolvedValue({ ...good, success: false, errorMessage });
  const test = new TransmissionStabilityTest();
  test.updateConfig({ loopCount: 1 });
  await test.startTest();
  const { results, logs } = test.store.getState();
  const told = 'The reply of the device lacks the field device_status';
  expect([results[0]?.errorMessage, logs[1]?.message]).toEqual([told, `#1 Failed - ${told}`]);
});

test('escapes quotes in a cell', () => {
  const table = buildResultsCsv((key) => key, [{ ...bad, timestamp: 0 }]);
  expect(table).toMatch(/"No ""answer"""\r\n$/);
});

test.each([
  ['/../../x', '_.._.._x'],
  ['.hidden', 'hidden'],
  ['a/b\\c', 'a_b_c'],
  ['前台', '前台'],
  ['Ingång 1', 'Ingång_1'],
  ['..', 'device'],
  ['𠮷'.repeat(200), '𠮷'.repeat(40)],
])('the file name for the device "%s" starts with "%s"', (deviceName, name) => {
  expect(buildResultsFileName(deviceName, new Date(2027, 0, 5, 9, 8, 7))).toBe(`${name}_20270105-090807.csv`);
});
