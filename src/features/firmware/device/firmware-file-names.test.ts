import {
  buildFirmwareCacheFilename,
  createDownloadFileUri,
  getFirmwareCacheUri,
  parseFilenameFromUrl,
  resolveCacheFileExtensionFromUrl,
} from './firmware-file-names';
import { validateLocalFirmwareFile } from './local-firmware-file';

const MD5 = '0123456789abcdef0123456789ABCDEF';
const release = {
  model: 'TD412A/E',
  version: ' 1.2 ',
  md5: ` ${MD5} `,
  downloadUrl: 'https://files.example/fw%20v1.BIN?x=1',
};

test('the file name of a cached release contains its MD5 and no unsafe characters', () => {
  expect(getFirmwareCacheUri(release)).toMatch(
    new RegExp(`^file://.*/firmware-upgrade/TD412A_E-1\\.2-${MD5.toLowerCase()}\\.bin$`),
  );
  const escaping = { model: '/../', version: '{md5}$&', md5: MD5, extension: './Z' };
  expect(buildFirmwareCacheFilename(escaping)).toBe(`_.._-_md5___-${MD5}.z`);
});

test.each([MD5.slice(1), `${MD5}0`, '', undefined])('throws for the invalid MD5 %j', (md5) => {
  expect(() => getFirmwareCacheUri({ ...release, md5: md5 as string })).toThrow('Invalid firmware md5: ');
});

test.each([
  ['https://files.example/fw%20v1.BIN?x=1', 'fw_v1.BIN', 'bin'],
  ['https://files.example/folder/', 'folder', 'zpk'],
  ['https://files.example/', null, 'zpk'],
  ['files/__a__..#part', 'a', 'zpk'],
  ['files/_._', null, 'zpk'],
  ['files/100%.zpk', '100_.zpk', 'zpk'],
])('file name and extension from the URL %s', (url, name, extension) => {
  expect([parseFilenameFromUrl(url), resolveCacheFileExtensionFromUrl(url)]).toEqual([name, extension]);
});

test('a download that is not cached gets a new file name', () => {
  expect(createDownloadFileUri('dir/', 'https://files.example/fw')).toMatch(/^dir\/\d+-fw\.zpk$/);
  expect(createDownloadFileUri('dir/', '')).toMatch(/^dir\/fw-\d+-[0-9a-z]+\.zpk$/);
});

test.each([
  ['FW.ZPK ', 0, false, { valid: true }],
  ['fw.zpk', 0, true, { valid: false, reason: 'empty-file' }],
  ['fw.zpk.bak', 0, true, { valid: false, reason: 'invalid-extension' }],
  ['zpk', 1, true, { valid: false, reason: 'invalid-extension' }],
])('validates the picked file %j of %i bytes, checking the size: %s', (name, size, checkSize, verdict) => {
  expect(validateLocalFirmwareFile({ name, size }, { checkSize })).toEqual(verdict);
});
