import type { SaveOptions } from 'expo-image-manipulator';
import { encodeDeviceImage } from './encode-device-image';

const LIMIT = 100;
const files = new Map<string, number>();
beforeEach(() => files.clear());

/**
 * `sizeOf` returns the size of each saved file. The file with the URI `lost` is missing after it was saved, and can't be
 * deleted.
 */
async function encode(
  sizeOf: (quality: number, format?: string) => number,
  options: { preset?: 'device' | 'square'; sourceMimeType?: string; lost?: string } = {},
) {
  const { lost, preset = 'square', sourceMimeType } = options;
  let mostFiles = 0;
  const saveAsync = async ({ format, compress = 0 }: SaveOptions) => {
    const uri = `${format} ${compress.toFixed(4)}`;
    if (uri !== lost) files.set(uri, sizeOf(compress, format));
    mostFiles = Math.max(mostFiles, files.size);
    return { uri, width: 8, height: 8 };
  };
  const result = await encodeDeviceImage({
    image: { saveAsync },
    maxFileSizeBytes: LIMIT,
    preset,
    sourceMimeType,
    fileAdapter: {
      deleteFile: async (uri) => {
        if (!files.delete(uri)) throw new Error(`no file ${uri}`);
      },
      getFileSize: async (uri) => files.get(uri),
    },
  });
  expect(mostFiles).toBeLessThanOrEqual(2);
  expect([...files.keys()]).toEqual([result.uri]);
  return result;
}

test.each([
  ['device', 'image/jpeg', 'png 1.0000'],
  ['square', 'image/png', 'png 1.0000'],
  ['square', 'image/gif', 'png 1.0000'],
  ['square', 'image/svg+xml', 'png 1.0000'],
  ['square', 'image/avif', 'webp 0.9500'],
  ['square', 'image/webp', 'webp 0.9500'],
  ['square', 'image/PNG', 'jpeg 0.9500'],
  ['square', undefined, 'jpeg 0.9500'],
] as const)('for the preset "%s" and the type %s, first tries %s', async (preset, sourceMimeType, uri) => {
  expect(await encode(() => LIMIT, { preset, sourceMimeType })).toMatchObject({
    uri,
    usedSizeFallback: false,
  });
});

test.each([
  [0.92, 0.92],
  [0.91, 0.8775],
  [0.8, 0.7925],
  [0.7, 0.665],
  [0.6, 0.58],
])('if the highest JPEG quality that fits is %f, keeps only the file with %f', async (most, quality) => {
  const result = await encode((tried, format) => (format === 'jpeg' && tried <= most ? LIMIT : LIMIT + 1), {
    preset: 'device',
  });
  expect(result).toMatchObject({ mimeType: 'image/jpeg', usedSizeFallback: true });
  expect(result.quality).toBeCloseTo(quality);
});

test.each([
  ['no file is small enough', () => LIMIT + 1, undefined, 'size_limit_exceeded'],
  ['the first file is missing', () => LIMIT, 'jpeg 0.9500', 'file_not_found'],
  ['a later file is missing', (q: number) => (q > 0.6 ? LIMIT + 1 : LIMIT), 'jpeg 0.6650', 'file_not_found'],
])('rejects and deletes all files when %s', async (_, sizeOf, lost, code) => {
  await expect(encode(sizeOf, { lost })).rejects.toMatchObject({ code });
  expect([...files.keys()]).toEqual([]);
});
