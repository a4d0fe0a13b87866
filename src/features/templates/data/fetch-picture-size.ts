import { Image } from 'expo-image';
import type { Size } from '@/core/helpers/fit-into';

export const isUsableSize = (size?: Partial<Size> | null): size is Size =>
  [size?.width, size?.height].every((side) => Number.isFinite(side) && Number(side) > 0);

/** Resolves with the size in pixels. Downloads the picture, which is then cached for displaying it. */
export async function fetchPictureSize(uri: string, cacheKey?: string): Promise<Size> {
  const picture = await Image.loadAsync({ uri, cacheKey });
  const { width, height } = picture;
  picture.release();
  return { width, height };
}
