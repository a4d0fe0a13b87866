import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { FLEET_IDENTITIES } from '../dev/devices/fleet-identities.ts';
import { button, withApp } from './app.ts';
import { mountCamera, printLabel, showLabels } from './camera.ts';
import { holdBack } from './hold-back.ts';
import { pickPhoto } from './photos.ts';

const [, room, , shelf] = FLEET_IDENTITIES;
assert(room && shelf);

const labelOf = ({ sn }: { sn: string }) => `https://qel.example/app?sn=${sn.toLowerCase()}`;
const wizard = { path: '/add-device', haste: 20 };

const FOREIGN = 'https://bakery.example/menu';

async function openScanner(page: Page): Promise<void> {
  await mountCamera(page);
  await button(page, 'Scan QR Code').click();
}

test('a label leads to its device; a foreign one does not, and of two the user picks one', () =>
  withApp(wizard, async ({ page }) => {
    // The user leaves before the server has said whether it knows the device.
    const letServerAnswer = await holdBack(page, '**/devices/search');
    const question = page.waitForRequest('**/devices/search');
    await openScanner(page);
    await showLabels(page, [{ text: labelOf(room), x: 320, y: 240 }]);
    await question;
    await button(page, 'Back').click();
    const answer = page.waitForResponse('**/devices/search');
    letServerAnswer();
    await answer;

    await showLabels(page, [{ text: FOREIGN, x: 320, y: 240 }]);
    await button(page, 'Scan QR Code').click();
    await page.getByText('Unable to recognize this device').waitFor();
    await showLabels(page, [{ text: labelOf(room), x: 320, y: 240 }]);
    await page.getByText('Meeting room 1').waitFor();

    await button(page, 'Back').click();
    await showLabels(page, [
      { text: labelOf(room), x: 260, y: 120 },
      { text: labelOf(shelf), x: 380, y: 350 },
    ]);
    const marker = button(page, shelf.sn.toLowerCase());
    const { x = 0, y = 0 } = (await marker.boundingBox()) ?? {};
    // The picture fills the screen and is cut at its sides; this camera shows a mirror.
    assert(Math.abs(x + 26 - (195 - (60 * 844) / 480)) < 8);
    assert(Math.abs(y + 26 - (350 * 844) / 480) < 8);
    await marker.click();
    await page.getByText('TD412B').waitFor();
  }));

test('without a camera the user is told what it is for, and may say no; a photo will do, too', () =>
  withApp(wizard, async ({ page }) => {
    const ask = async () => {
      await button(page, 'Scan QR Code').click();
      await page.getByText('Camera access is required').waitFor();
    };
    await ask();
    await button(page, 'Cancel').click();
    await ask();
    await page.evaluate(() => {
      navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('Permission denied'));
    });
    await button(page, 'Allow').click();
    await ask();
    await mountCamera(page);
    await button(page, 'Allow').click();

    const pick = async (text: string) =>
      pickPhoto(page, () => button(page, 'Album').click(), {
        name: 'label.png',
        mimeType: 'image/png',
        buffer: await printLabel(text),
      });
    await pick(FOREIGN);
    await page.getByText('Unable to recognize this device').waitFor();
    await pick(labelOf(room));
    await page.getByText('Meeting room 1').waitFor();
  }));
