import { createHash } from 'node:crypto';
import { FileService } from './file-service';

const directory = FileService.getAvailableBaseDirectory();
const md5 = (text: string) => createHash('md5').update(text).digest('hex');

test.each([
  ['/data/a b/ä#1.png', 'file:///data/a%20b/%C3%A4%231.png'],
  ['file:///data/a%20b/%C3%A4%231.png', 'file:///data/a%20b/%C3%A4%231.png'],
  ['file:///data/a b.png', 'file:///data/a%20b.png'],
  ['file:///data/100%.png', 'file:///data/100%25.png'],
  ['content://media/1', 'content://media/1'],
  ['blob:http://localhost/1', 'blob:http://localhost/1'],
])('normalizes the file URI of %s', (path, uri) => {
  expect(FileService.normalizeFileUri(path)).toBe(uri);
});

test('files are written, read, measured, moved and deleted', async () => {
  const [from, to] = [`${directory}from.txt`, `${directory}to.txt`];
  await FileService.writeFileAsUtf8(to, 'old');
  await FileService.writeFileAsUtf8(from, 'Grüße');
  await FileService.moveFile(from, to);
  expect(await FileService.exists(from)).toBe(false);
  expect(await FileService.readFileAsUtf8('/documents/to.txt')).toBe('Grüße');
  expect(await FileService.readFileAsBase64(to)).toBe(Buffer.from('Grüße').toString('base64'));
  expect(await FileService.getFileInfo(to)).toEqual({ exists: true, uri: to });
  expect(await FileService.getFileInfo(to, { size: true })).toEqual({ exists: true, uri: to, size: 7 });
  expect(await FileService.verifyFileMd5(to, ` ${md5('Grüße').toUpperCase()} `)).toBe(true);

  await FileService.deleteFile(to, true);
  await FileService.deleteFile(to, true);
  await expect(FileService.deleteFile(to)).rejects.toThrow();
  expect([await FileService.getFileSize(to), await FileService.getFileMd5(to)]).toEqual([
    undefined,
    undefined,
  ]);
  expect(await FileService.verifyFileMd5(to, '')).toBe(false);
});

test.each([0, 55, 56, 63, 64, 65, 1000])('the MD5 of %i bytes', async (length) => {
  const text = 'x'.repeat(length);
  await FileService.writeFileAsUtf8(`${directory}md5`, text);
  expect(await FileService.getFileMd5(`${directory}md5`)).toBe(md5(text));
});

describe('a download', () => {
  const fileUri = `${directory}firmware/image.zpk.part`;
  const download = { url: 'http://server/image', fileUri };
  const answer = (body: string, init?: ResponseInit) =>
    jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(body, init));

  test('reports its progress and saves the file', async () => {
    answer('image', { headers: { 'content-length': '5' } });
    const onProgress = jest.fn();
    expect(await FileService.downloadFile({ ...download, onProgress })).toEqual({ uri: fileUri });
    expect(onProgress).toHaveBeenLastCalledWith({ receivedBytes: 5, totalBytes: 5 });
    expect(await FileService.readFileAsUtf8(fileUri)).toBe('image');
  });

  test('rejects and leaves no file when the server responds with an error', async () => {
    answer('not found', { status: 404 });
    await expect(FileService.downloadFile(download)).rejects.toThrow('Server error');
    expect(await FileService.exists(fileUri)).toBe(false);
  });

  test.each([
    ['Caused by: java.net.UnknownHostException: Unable to resolve host "a"', /^Unable to resolve the server/],
    ['Caused by: java.io.IOException: write failed: ENOSPC (No space left on device)', /^Save failed$/],
    ['unexpected end of stream', /^Network error, please/],
  ])('rejects with a message for the user instead of the platform text: %s', async (nativeText, message) => {
    const failure = new Error(nativeText);
    jest.spyOn(globalThis, 'fetch').mockRejectedValueOnce(failure);
    const told = await FileService.downloadFile(download).catch((error) => error);
    expect(told).toMatchObject({ message: expect.stringMatching(message), cause: failure });
  });

  test('rejects with "Transfer cancelled" and leaves no file when it is aborted', async () => {
    const controller = new AbortController();
    answer('image');
    const cancelled = FileService.downloadFile({
      ...download,
      signal: controller.signal,
      onProgress: () => controller.abort(),
    });
    await expect(cancelled).rejects.toThrow('Transfer cancelled');
    expect(await FileService.exists(fileUri)).toBe(false);
  });
});
