import { ImageManipulator, type ImageRef } from 'expo-image-manipulator';
import type { Size } from '../helpers/fit-into';
import type { CropRect } from './crop-rect';

interface PictureCut {
  uri: string;
  /** Whole pixels inside the picture. */
  rect: CropRect;
  /** Size to scale the cut-out to. Default: the size of `rect`. */
  size?: Size;
}

/**
 * Phones compute each scaled pixel from only four source pixels. Scaling to less than half in one step would
 * therefore lose fine lines.
 */
function getResizeSteps(from: Size, to: Size): Size[] {
  const steps: Size[] = [];
  let { width, height } = from;
  while (width >= 2 * to.width && height >= 2 * to.height) {
    width = Math.ceil(width / 2);
    height = Math.ceil(height / 2);
    steps.push({ width, height });
  }
  return width === to.width && height === to.height ? steps : [...steps, to];
}

/** Calls `use` with the cut-out, and releases the cut-out's memory when `use` has finished. */
export async function withCroppedPicture<Result>(
  cut: PictureCut,
  use: (picture: ImageRef) => Promise<Result>,
): Promise<Result> {
  const picture = await render(cut);
  try {
    return await use(picture);
  } finally {
    picture.release();
  }
}

async function render({ uri, rect, size }: PictureCut): Promise<ImageRef> {
  const context = ImageManipulator.manipulate(uri);
  try {
    context.crop(rect);
    for (const step of size ? getResizeSteps(rect, size) : []) context.resize(step);
    return await context.renderAsync();
  } finally {
    context.release();
  }
}
