import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { button, pickFromMenu } from './app.ts';
import { firstDevices } from './device-list.ts';
import { withDisplay } from './display.ts';
import { drag } from './fingers.ts';
import { findPlaces, pickPhoto, takePhoto } from './photos.ts';

const preset = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

async function cropPhoto(page: Page, photo: Awaited<ReturnType<typeof takePhoto>>): Promise<void> {
  await button(page, 'Send Image').click();
  await pickPhoto(page, () => pickFromMenu(page, 'Choose from Gallery'), photo);
  await preset(page, 'Device').waitFor();
}

/** The frame takes on a new shape some time after the press. */
const waitForFrame = (page: Page, ratio: number) =>
  page.waitForFunction((wanted) => {
    const frame = document.querySelector('[data-testid="crop-frame"]')?.getBoundingClientRect();
    return frame && Math.abs(frame.width / frame.height - wanted) < 0.01;
  }, ratio);

/** Takes what the frame shows, and sees it as it would be sent. */
async function preparePicture(page: Page): Promise<{ url: string; size: number[] }> {
  await button(page, 'Confirm').click();
  const picture = page.getByTestId('modal-body').locator('img');
  await picture.waitFor();
  return picture.evaluate(async (element) => {
    const image = element as HTMLImageElement;
    await image.decode();
    return { url: image.src, size: [image.naturalWidth, image.naturalHeight] };
  });
}

test('sends a part of a photo taken upright, at the second try, and sees it arrive', () =>
  withDisplay({}, async ({ page, server }) => {
    server.world.deliveries.duration = 1000;
    await cropPhoto(page, await takePhoto(page, { turned: true }));
    // Nearer, and up to the corner of the photo.
    await drag(page, { from: [155, 380], to: [35, 380] }, { from: [235, 380], to: [355, 380] });
    await drag(page, { from: [40, 290], to: [380, 460] });
    await drag(page, { from: [40, 200], to: [380, 540] });
    const { size } = await preparePicture(page);
    assert.deepEqual(size, [400, 300]);

    server.world.faults.fail = { path: '/image', status: 409, message: 'device.offline', times: 1 };
    await button(page, 'Confirm').click();
    await page.getByText('Device is offline').first().waitFor();
    await button(page, 'Confirm').click();
    await page.getByText('Image sent successfully').waitFor();
    await page.getByText('Issuing').waitFor();
    await page.getByText('Issuing').waitFor({ state: 'detached' });

    const [{ display }] = firstDevices(server);
    const url = `http://localhost:${server.port}${display?.preview_url}`;
    const [corner, end] = await findPlaces(page, url, [
      [0, 0],
      [399, 299],
    ]);
    assert.deepEqual(corner, [0, 0]);
    assert(end?.[0] && end[0] < 9, `zoomed to column ${end?.[0]}`);
  }));

test('frames a photo in every shape, and cuts out one of its own', () =>
  withDisplay({}, async ({ page }) => {
    await cropPhoto(page, await takePhoto(page));
    const shapes = [
      ['Device', 'Portrait', 300 / 400],
      ['9:16', undefined, 9 / 16],
      ['3:4', 'Landscape', 4 / 3],
      ['Square', undefined, 1],
    ] as const;
    for (const [name, orientation, ratio] of shapes) {
      await preset(page, name).click();
      if (orientation) await preset(page, orientation).click();
      await waitForFrame(page, ratio);
    }

    await preset(page, 'Freeform').click();
    await page.getByText('Aspect ratio unlocked').waitFor();
    // The frame keeps its middle: an eighth less on the right is a quarter less altogether.
    await drag(page, { from: [365, 400], to: [365 - 358 / 8, 400] });
    const { url, size } = await preparePicture(page);
    assert(Math.abs((size[0] ?? 0) - 3000) < 20, `${size}`);
    const corners = await findPlaces(page, url, [
      [30, 30],
      [2970, 2970],
    ]);
    assert.deepEqual(corners, [
      [2, 0],
      [13, 15],
    ]);
  }));
