import { ImageManipulator, type ImageRef } from 'expo-image-manipulator';
import type { Size } from '../helpers/fit-into';
import type { CropRect } from './crop-rect';

interface PictureCut {
  uri: string;
  /** Whole pixels inside the picture. */
  rect: CropRect;
  /** What the part is brought to; without it, it keeps its pixels. */
  size?: Size;
}

/**
 * The phone looks at four pixels only for each one it draws, so that a picture shrunk in one go loses its fine
 * lines. Shrunk by halves it doesn't.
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

/** Cuts a part out of a picture and hands it to `use`. Its pixels take much memory, and are given back after that. */
export async function withCutPicture<Result>(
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
