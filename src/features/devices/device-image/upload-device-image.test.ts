import { answer, signIn } from '@/shell/screen.fixture';
import { uploadDeviceImage } from './upload-device-image';

test.each([
  ['a small picture has a short timeout', 30_000, 0, 35_000],
  ['a large picture has a timeout that is long enough for a slow connection', 4_300_000, 60_000, 240_000],
])('%s', async (_, fileSizeBytes, least, most) => {
  const server = jest.fn(answer({}));
  await signIn(server);
  await uploadDeviceImage('7', { uri: 'file:///a.png', mimeType: 'image/png', fileSizeBytes });
  const { timeout = 0 } = server.mock.calls[0]?.[0] ?? {};
  expect(timeout).toBeGreaterThan(least);
  expect(timeout).toBeLessThan(most);
});
