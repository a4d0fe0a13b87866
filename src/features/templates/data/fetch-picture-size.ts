import { Image } from 'expo-image';
import type { Size } from '@/core/helpers/fit-into';

export const isUsableSize = (size?: Partial<Size> | null): size is Size =>
  [size?.width, size?.height].every((side) => Number.isFinite(side) && Number(side) > 0);

/** Loads a remote picture, which is then at hand when it is shown, and gives its size in pixels. */
export async function fetchPictureSize(uri: string, cacheKey?: string): Promise<Size> {
  const picture = await Image.loadAsync({ uri, cacheKey });
  const { width, height } = picture;
  picture.release();
  return { width, height };
}
