import type { Size } from '@/core/helpers/fit-into';

/** Resolves the size request for each URL. */
export const sizeAnswers: Record<string, (size: Size) => void> = {};

export const fetchPictureSize = (uri: string): Promise<Size> =>
  new Promise((resolve) => {
    sizeAnswers[uri] = resolve;
  });
