import { answer, signIn } from '@/shell/screen.fixture';
import { uploadDeviceImage } from './upload-device-image';

test.each([
  ['a small picture is given up soon on a dead line', 30_000, 0, 35_000],
  ['a large one has the time that a slow line takes', 4_300_000, 60_000, 240_000],
])('%s', async (_, fileSizeBytes, least, most) => {
  const server = jest.fn(answer({}));
  await signIn(server);
  await uploadDeviceImage('7', { uri: 'file:///a.png', mimeType: 'image/png', fileSizeBytes });
  const { timeout = 0 } = server.mock.calls[0]?.[0] ?? {};
  expect(timeout).toBeGreaterThan(least);
  expect(timeout).toBeLessThan(most);
});
