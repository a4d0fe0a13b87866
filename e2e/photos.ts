import type { Page } from 'playwright-core';

interface PhotoOptions {
  /** As the camera's sensor sees it. */
  width?: number;
  height?: number;
  /** The camera was held upright: the file lies on its side and says so in its EXIF data. */
  turned?: boolean;
}

/** EXIF orientation 6: to be turned a quarter clockwise before it is shown. */
const TURNED = Buffer.from('ffe1002245786966000049492a0008000000010012010300010000000600000000000000', 'hex');

/**
 * A photo whose colours tell each of its places, as it is seen: red grows to the right and green to the bottom,
 * in 16 steps each.
 */
export async function takePhoto(
  page: Page,
  { width = 4000, height = 3000, turned = false }: PhotoOptions = {},
): Promise<{ name: string; mimeType: string; buffer: Buffer }> {
  const dataUrl = await page.evaluate(
    ([w, h, isTurned]) => {
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width: w, height: h });
      const context = canvas.getContext('2d');
      if (!context) throw new Error('no canvas');
      for (let column = 0; column < 16; column += 1) {
        for (let row = 0; row < 16; row += 1) {
          const [right, down] = isTurned ? [15 - row, column] : [column, row];
          context.fillStyle = `rgb(${right * 16 + 8}, ${down * 16 + 8}, 0)`;
          context.fillRect((column * w) / 16, (row * h) / 16, w / 16 + 1, h / 16 + 1);
        }
      }
      return canvas.toDataURL('image/jpeg', 0.95);
    },
    [width, height, turned] as const,
  );
  const jpeg = Buffer.from(dataUrl.split(',')[1] ?? '', 'base64');
  const buffer = turned ? Buffer.concat([jpeg.subarray(0, 2), TURNED, jpeg.subarray(2)]) : jpeg;
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer };
}

/** Presses what opens the album, and picks a photo there. */
export async function pickPhoto(
  page: Page,
  open: () => Promise<void>,
  photo: Awaited<ReturnType<typeof takePhoto>>,
): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await open();
  await (await chooser).setFiles(photo);
}

/** The places of a photo that stand at these points of a picture, each as [column, row] of 0 to 16. */
export const findPlaces = (page: Page, url: string, points: [number, number][]): Promise<number[][]> =>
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
