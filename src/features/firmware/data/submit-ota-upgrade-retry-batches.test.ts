import {
  OtaUpgradeRetryBatchError,
  rebaseOtaUpgradeError,
  submitOtaUpgradeRetryBatches,
} from './submit-ota-upgrade-retry-batches';

const ids = Array.from({ length: 250 }, (_, index) => `d${index}`);
const resources = ids.map((device_id) => ({ device_id }));
type Devices = { device_id: string }[];

const accept = async (devices: Devices) => ({
  accepted: devices.map(({ device_id }) => device_id),
  results: { accepted: devices.length, rejected: 0, total: devices.length },
});

test('sends 100 devices per request and adds up the results', async () => {
  const send = jest.fn(accept).mockImplementationOnce(accept).mockImplementationOnce(accept);
  send.mockImplementationOnce(async () => ({
    accepted: [],
    errors: [{ field_path: 'devices[7]', message: 'device.offline' }],
    results: { accepted: 49, rejected: 1, total: 50 },
  }));
  const sum = await submitOtaUpgradeRetryBatches(resources, send);
  expect(send.mock.calls.map(([devices]) => [devices[0]?.device_id, devices.length])).toEqual([
    ['d0', 100],
    ['d100', 100],
    ['d200', 50],
  ]);
  expect(sum).toMatchObject({
    accepted: { length: 200 },
    errors: [{ field_path: 'devices.207' }],
    results: { accepted: 249, rejected: 1, total: 250 },
  });
});

test.each([
  ['a network error', { statusCode: 0 }, 'uncertainDeviceIds'],
  ['a server error', { statusCode: 500 }, 'uncertainDeviceIds'],
  ['a rejection', { statusCode: 409 }, 'requestRejectedDeviceIds'],
])(
  'stops when the second request fails with %s, and reports the outcome of every device',
  async (_, failure, where) => {
    const send = jest.fn(accept).mockImplementationOnce(accept).mockRejectedValueOnce(failure);
    const error = await submitOtaUpgradeRetryBatches(resources, send).catch((reason) => reason);
    expect(error).toBeInstanceOf(OtaUpgradeRetryBatchError);
    expect(send).toHaveBeenCalledTimes(2);
    expect(error).toMatchObject({
      result: { results: { accepted: 100, total: 100 } },
      confirmedDeviceIds: ids.slice(0, 100),
      uncertainDeviceIds: [],
      requestRejectedDeviceIds: [],
      unattemptedDeviceIds: ids.slice(200),
      requestError: failure,
      [where]: ids.slice(100, 200),
    });
  },
);

test('derives missing counts, and treats the outcome of an empty response as uncertain', async () => {
  const two = resources.slice(0, 2);
  const counted = await submitOtaUpgradeRetryBatches(two, async () => ({ accepted: ['d1'] }));
  expect(counted.results).toEqual({ accepted: 1, rejected: 1, total: 2 });
  const withoutZero = await submitOtaUpgradeRetryBatches(two, async () => ({
    results: { accepted: 2, total: 2 },
  }));
  expect(withoutZero.results).toEqual({ accepted: 2, rejected: 0, total: 2 });
  for (const reply of [{}, '', null]) {
    await expect(submitOtaUpgradeRetryBatches(two, async () => reply)).rejects.toMatchObject({
      uncertainDeviceIds: ['d0', 'd1'],
    });
  }
});

test.each([
  ['devices[3]', 100, 'devices.103'],
  ['devices.3.device_id', 100, 'devices.103.device_id'],
  ['devices[2]', 0, 'devices.2'],
  ['device_id', 100, 'device_id'],
  ['devices[3]x', 100, 'devices[3]x'],
  [undefined, 100, undefined],
])('the error path %s of a request after %i other devices becomes %s', (field_path, offset, rebased) => {
  expect(rebaseOtaUpgradeError({ field_path }, offset).field_path).toBe(rebased);
});
