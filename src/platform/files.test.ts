import { downloadFile } from './files';

const mockDownload = jest.fn(async (_address: string) => {});
jest.mock('expo-file-system', () => {
  class File {
    static downloadFileAsync = (address: string) => mockDownload(address);
    parentDirectory = { create: () => {} };
  }
  return { File, Paths: { document: { uri: 'file:///documents' }, cache: { uri: 'file:///cache' } } };
});

test('downloadFile percent-encodes characters that Android rejects in a URL', async () => {
  const url = 'http://[fe80::1]:8080/TD412A [beta]|2.zpk?key=a%2Bb{1}#top';
  await downloadFile({ url, fileUri: 'file:///cache/firmware.zpk' });
  expect(mockDownload).toHaveBeenCalledWith(
    'http://[fe80::1]:8080/TD412A%20%5Bbeta%5D%7C2.zpk?key=a%2Bb%7B1%7D',
  );
});
