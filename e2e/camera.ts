import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

/** `x` and `y` are the center of the QR code in the camera picture of 640 × 480 pixels. */
export interface QrCode {
  text: string;
  x: number;
  y: number;
}

declare global {
  var cameraCanvas: HTMLCanvasElement;
}

const QR_CODE_SIZE = 180;

const WRITER = 'zxing-wasm/writer/zxing_writer.wasm';

let isReady = false;

/** Returns a PNG file. */
export async function createQrCode(text: string): Promise<Buffer> {
  if (!isReady) {
    const wasmBinary = new Uint8Array(await readFile(fileURLToPath(import.meta.resolve(WRITER)))).buffer;
    prepareZXingModule({ overrides: { wasmBinary } });
    isReady = true;
  }
  const { image } = await writeBarcode(text, { format: 'QRCode', scale: 8 });
  if (!image) throw new Error(`No label for ${text}`);
  return Buffer.from(await image.arrayBuffer());
}

/** Replaces the camera with a canvas, which is white until `showQrCodes` is called. */
export async function simulateCamera(page: Page): Promise<void> {
  await page.context().grantPermissions(['camera']);
  await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 });
    globalThis.cameraCanvas = canvas;
    const pen = canvas.getContext('2d');
    if (!pen) throw new Error('No canvas');
    pen.fillStyle = '#fff';
    pen.fillRect(0, 0, 640, 480);
    // The video only gets a new frame when the canvas is painted.
    setInterval(() => pen.fillRect(0, 0, 1, 1), 50);
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(20);
  });
}

/** Replaces all QR codes in the camera picture. */
export async function showQrCodes(page: Page, codes: QrCode[]): Promise<void> {
  const pictures = await Promise.all(
    codes.map(async ({ text, x, y }) => ({
      url: `data:image/png;base64,${(await createQrCode(text)).toString('base64')}`,
      left: x - QR_CODE_SIZE / 2,
      top: y - QR_CODE_SIZE / 2,
    })),
  );
  await page.evaluate(
    async ({ drawn, edge }) => {
      const pen = globalThis.cameraCanvas.getContext('2d');
      pen?.fillRect(0, 0, 640, 480);
      for (const { url, left, top } of drawn) {
        const picture = Object.assign(new Image(), { src: url });
        await picture.decode();
        pen?.drawImage(picture, left, top, edge, edge);
      }
    },
    { drawn: pictures, edge: QR_CODE_SIZE },
  );
}
