import { type ImageResult, SaveFormat, type SaveOptions } from 'expo-image-manipulator';
import { getSaveFormat } from '@/core/files/picture-format';
import type { CropPresetId } from './crop-ratios';

export interface DeviceImageFileAdapter {
  deleteFile: (uri: string) => Promise<void>;
  /** Bytes; nothing when there is no such file. */
  getFileSize: (uri: string) => Promise<number | undefined>;
}

interface DeviceImageEncoding {
  /** Each save makes a new file. */
  image: { saveAsync: (options: SaveOptions) => Promise<Pick<ImageResult, 'uri' | 'width' | 'height'>> };
  maxFileSizeBytes: number;
  preset: CropPresetId;
  sourceMimeType?: string;
  fileAdapter: DeviceImageFileAdapter;
}

export interface EncodedDeviceImage {
  uri: string;
  width: number;
  height: number;
  fileSizeBytes: number;
  format: SaveFormat;
  mimeType: string;
  /** 0 to 1; a PNG has none. */
  quality?: number;
  /** The format that suits the picture best would have been too large. */
  usedSizeFallback: boolean;
}

export class DeviceImageEncodingError extends Error {
  override readonly name = 'DeviceImageEncodingError';

  constructor(readonly code: 'file_not_found' | 'size_limit_exceeded') {
    super(code);
  }
}

const PREFERRED_QUALITY = 0.95;
const FIRST_FALLBACK_QUALITY = 0.92;
/** Below it a picture is not worth showing. */
const FLOOR_QUALITY = 0.58;
const SEARCH_ROUNDS = 3;

/** A screen of a few colours shows every trace of JPEG, so what is made for one starts without any. */
const resolvePreferredFormat = ({ preset, sourceMimeType }: DeviceImageEncoding): SaveFormat =>
  preset === 'device' ? SaveFormat.PNG : getSaveFormat(sourceMimeType);

async function saveCandidate(
  { image, fileAdapter }: DeviceImageEncoding,
  format: SaveFormat,
  quality: number,
): Promise<Omit<EncodedDeviceImage, 'usedSizeFallback'>> {
  const isLossless = format === SaveFormat.PNG;
  const { uri, width, height } = await image.saveAsync({ format, compress: isLossless ? 1 : quality });
  try {
    const fileSizeBytes = await fileAdapter.getFileSize(uri);
    if (fileSizeBytes === undefined) throw new DeviceImageEncodingError('file_not_found');
    const file = { uri, width, height, fileSizeBytes, format, mimeType: `image/${format}` };
    return isLossless ? file : { ...file, quality };
  } catch (error) {
    await fileAdapter.deleteFile(uri);
    throw error;
  }
}

/** Between a quality that fits and one that doesn't, halves the distance a few times. */
async function searchBestJpeg(
  encoding: DeviceImageEncoding,
  floor: Awaited<ReturnType<typeof saveCandidate>>,
): Promise<EncodedDeviceImage> {
  const { fileAdapter, maxFileSizeBytes } = encoding;
  let best = floor;
  let [low, high] = [FLOOR_QUALITY, FIRST_FALLBACK_QUALITY];
  try {
    for (let round = 0; round < SEARCH_ROUNDS; round += 1) {
      const quality = (low + high) / 2;
      const probe = await saveCandidate(encoding, SaveFormat.JPEG, quality);
      let loser = probe;
      if (probe.fileSizeBytes <= maxFileSizeBytes) {
        [loser, best, low] = [best, probe, quality];
      } else {
        high = quality;
      }
      await fileAdapter.deleteFile(loser.uri);
    }
  } catch (error) {
    await fileAdapter.deleteFile(best.uri);
    throw error;
  }
  return { ...best, usedSizeFallback: true };
}

/** Saves a picture as well as the size limit allows. Of all files tried on the way only the one returned is left. */
export async function encodeDeviceImage(encoding: DeviceImageEncoding): Promise<EncodedDeviceImage> {
  const { fileAdapter, maxFileSizeBytes } = encoding;
  const attempts = [
    [resolvePreferredFormat(encoding), PREFERRED_QUALITY],
    [SaveFormat.JPEG, FIRST_FALLBACK_QUALITY],
  ] as const;
  for (const [index, [format, quality]] of attempts.entries()) {
    const candidate = await saveCandidate(encoding, format, quality);
    if (candidate.fileSizeBytes <= maxFileSizeBytes) return { ...candidate, usedSizeFallback: index > 0 };
    await fileAdapter.deleteFile(candidate.uri);
  }
  const floor = await saveCandidate(encoding, SaveFormat.JPEG, FLOOR_QUALITY);
  if (floor.fileSizeBytes <= maxFileSizeBytes) return searchBestJpeg(encoding, floor);
  await fileAdapter.deleteFile(floor.uri);
  throw new DeviceImageEncodingError('size_limit_exceeded');
}
