import { toHex } from './codec/payload.fixture';
import { createFakeDevice } from './fake-device.fixture';

const encode = (value: unknown) => toHex([...new TextEncoder().encode(JSON.stringify(value))]);
const success = { code: 0 };

test('reads all data of a gateway, writes only the patch, and never logs the token', async () => {
  const data = { device_info: { model: 'PX70' }, qel_info: { auth_token: 's3cret', connect_status: 2 } };
  const { gatewayManager, link, logText, requests, send } = createFakeDevice(() =>
    encode({ result: success, data }),
  );
  await expect(gatewayManager.read('P1')).resolves.toEqual(data);
  link.answer = () => encode({ result: success });
  await gatewayManager.write({ qel_info: { auth_token: 's3cret' } });
  expect(requests).toEqual([
    encode({ query_all: true }),
    encode({ set: { qel_info: { auth_token: 's3cret' } } }),
  ]);
  expect(send.mock.calls.map(([, options]) => options?.peripheralId)).toEqual(['P1', undefined]);
  expect(logText()).not.toContain('s3cret');
});

test.each([
  [{ result: success }, 'Invalid gateway response: missing data'],
  [{ data: {} }, 'Invalid JSON response: missing result'],
  [{ result: { code: '0' }, data: {} }, 'JSON response error: 0'],
  [{ result: { code: 5, message: '' } }, ''],
  [{ result: { code: 5, message: 'busy' } }, 'busy'],
  [null, 'Invalid JSON response: not a JSON object'],
])('read rejects the reply %j', async (reply, message) => {
  const { gatewayManager } = createFakeDevice(() => encode(reply));
  const error = await gatewayManager.read().catch((reason: unknown) => reason);
  expect((error as Error).message).toBe(message);
});

test('connection errors are passed on unchanged', async () => {
  const lost = new Error('link lost');
  const { gatewayManager } = createFakeDevice(() => Promise.reject(lost));
  await expect(gatewayManager.write({})).rejects.toBe(lost);
});
