import type { Page } from 'playwright-core';

interface PhotoOptions {
  /** In pixels, before the EXIF rotation. */
  width?: number;
  height?: number;
  /** Phones save portrait photos like this: in landscape, with the rotation in the EXIF data. */
  hasExifRotation?: boolean;
}

/** Orientation 6: the picture is shown rotated by 90° clockwise. */
const EXIF = Buffer.from('ffe1002245786966000049492a0008000000010012010300010000000600000000000000', 'hex');

/**
 * Creates a photo of 16 × 16 cells whose colors identify them: as displayed, red increases with the column and green
 * with the row.
 */
export async function createPhoto(
  page: Page,
  { width = 4000, height = 3000, hasExifRotation = false }: PhotoOptions = {},
): Promise<{ name: string; mimeType: string; buffer: Buffer }> {
  const dataUrl = await page.evaluate(
    ([w, h, isRotated]) => {
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width: w, height: h });
      const context = canvas.getContext('2d');
      if (!context) throw new Error('no canvas');
      for (let column = 0; column < 16; column += 1) {
        for (let row = 0; row < 16; row += 1) {
          const [right, down] = isRotated ? [15 - row, column] : [column, row];
          context.fillStyle = `rgb(${right * 16 + 8}, ${down * 16 + 8}, 0)`;
          context.fillRect((column * w) / 16, (row * h) / 16, w / 16 + 1, h / 16 + 1);
        }
      }
      return canvas.toDataURL('image/jpeg', 0.95);
    },
    [width, height, hasExifRotation] as const,
  );
  const jpeg = Buffer.from(dataUrl.split(',')[1] ?? '', 'base64');
  const buffer = hasExifRotation ? Buffer.concat([jpeg.subarray(0, 2), EXIF, jpeg.subarray(2)]) : jpeg;
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer };
}

/** Selects the photo in the file dialog that `open` opens. */
export async function pickPhoto(
  page: Page,
  open: () => Promise<void>,
  photo: Awaited<ReturnType<typeof createPhoto>>,
): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await open();
  await (await chooser).setFiles(photo);
}

/** Returns which cells of the photo are at these points of a picture, each as [column, row] from 0 to 15. */
export const findPhotoCells = (page: Page, url: string, points: [number, number][]): Promise<number[][]> =>
  page.evaluate(
    async ([source, wanted]) => {
      const image = await createImageBitmap(await (await fetch(source)).blob());
      const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
      context?.drawImage(image, 0, 0);
      return wanted.map(([x, y]) => {
        const [red = 0, green = 0] = context?.getImageData(x, y, 1, 1).data ?? [];
        return [Math.floor(red / 16), Math.floor(green / 16)];
      });
    },
    [url, points] as const,
  );
