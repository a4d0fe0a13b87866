import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

/** A QR code, with its middle in a picture of 640 × 480. */
export interface Label {
  text: string;
  x: number;
  y: number;
}

declare global {
  /** What the page's camera sees, and how often a second it looks. */
  var cameraView: HTMLCanvasElement;
}

const LABEL_EDGE = 180;

const WRITER = 'zxing-wasm/writer/zxing_writer.wasm';

let isReady = false;

/** The picture of a label, as a file. */
export async function printLabel(text: string): Promise<Buffer> {
  if (!isReady) {
    const wasmBinary = new Uint8Array(await readFile(fileURLToPath(import.meta.resolve(WRITER)))).buffer;
    prepareZXingModule({ overrides: { wasmBinary } });
    isReady = true;
  }
  const { image } = await writeBarcode(text, { format: 'QRCode', scale: 8 });
  if (!image) throw new Error(`No label for ${text}`);
  return Buffer.from(await image.arrayBuffer());
}

/** Gives the phone a camera that looks at a white wall. */
export async function mountCamera(page: Page): Promise<void> {
  await page.context().grantPermissions(['camera']);
  await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 });
    globalThis.cameraView = canvas;
    const pen = canvas.getContext('2d');
    if (!pen) throw new Error('No canvas');
    pen.fillStyle = '#fff';
    pen.fillRect(0, 0, 640, 480);
    // A picture that never changes is not sent.
    setInterval(() => pen.fillRect(0, 0, 1, 1), 50);
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(20);
  });
}

/** Holds these labels before the camera, and no others. */
export async function showLabels(page: Page, labels: Label[]): Promise<void> {
  const pictures = await Promise.all(
    labels.map(async ({ text, x, y }) => ({
      url: `data:image/png;base64,${(await printLabel(text)).toString('base64')}`,
      left: x - LABEL_EDGE / 2,
      top: y - LABEL_EDGE / 2,
    })),
  );
  await page.evaluate(
    async ({ drawn, edge }) => {
      const pen = globalThis.cameraView.getContext('2d');
      pen?.fillRect(0, 0, 640, 480);
      for (const { url, left, top } of drawn) {
        const picture = Object.assign(new Image(), { src: url });
        await picture.decode();
        pen?.drawImage(picture, left, top, edge, edge);
      }
    },
    { drawn: pictures, edge: LABEL_EDGE },
  );
}
