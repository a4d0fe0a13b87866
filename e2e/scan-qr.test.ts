import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { FLEET_IDENTITIES } from '../dev/devices/fleet-identities.ts';
import { appears, button, withApp } from './app.ts';
import { createQrCode, showQrCodes, simulateCamera } from './camera.ts';
import { holdRequests } from './hold-requests.ts';
import { pickPhoto } from './photos.ts';

const [, room, , shelf] = FLEET_IDENTITIES;
assert(room && shelf);

const buildQrUrl = ({ sn }: { sn: string }) => `https://qel.example/app?sn=${sn.toLowerCase()}`;
const wizard = { path: '/add-device', haste: 20 };

const twoCodes = [
  { text: buildQrUrl(room), x: 260, y: 120 },
  { text: buildQrUrl(shelf), x: 380, y: 350 },
];

const FOREIGN = 'https://bakery.example/menu';

async function openScanner(page: Page): Promise<void> {
  await simulateCamera(page);
  await button(page, 'Scan QR Code').click();
}

test('opens the device of a QR code, rejects a foreign code, and lets the user choose between two codes', () =>
  withApp(wizard, async ({ page }) => {
    // The user goes back before the server has responded whether the device is registered.
    const letServerAnswer = await holdRequests(page, '**/devices/search');
    const question = page.waitForRequest('**/devices/search');
    await openScanner(page);
    await showQrCodes(page, [{ text: buildQrUrl(room), x: 320, y: 240 }]);
    await question;
    await button(page, 'Back').click();
    const answer = page.waitForResponse('**/devices/search');
    letServerAnswer();
    await answer;

    await showQrCodes(page, [{ text: FOREIGN, x: 320, y: 240 }]);
    await Promise.all([
      appears(page, 'Unable to recognize this device'),
      button(page, 'Scan QR Code').click(),
    ]);
    await showQrCodes(page, [{ text: buildQrUrl(room), x: 320, y: 240 }]);
    await page.getByText('Meeting room 1').waitFor();

    await button(page, 'Back').click();
    await showQrCodes(page, twoCodes);
    const marker = button(page, shelf.sn.toLowerCase());
    const { x = 0, y = 0 } = (await marker.boundingBox()) ?? {};
    // The camera picture fills the height of the screen, is cropped at the sides, and is mirrored.
    assert(Math.abs(x + 26 - (195 - (60 * 844) / 480)) < 8);
    assert(Math.abs(y + 26 - (350 * 844) / 480) < 8);
    await marker.click();
    await page.getByText('TD412B').waitFor();
  }));

test('asks for camera access again after a refusal, and also reads QR codes from photos', () =>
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
    await simulateCamera(page);
    await button(page, 'Allow').click();

    const pick = async (text: string) =>
      pickPhoto(page, () => button(page, 'Album').click(), {
        name: 'label.png',
        mimeType: 'image/png',
        buffer: await createQrCode(text),
      });
    await showQrCodes(page, twoCodes);
    await button(page, shelf.sn.toLowerCase()).waitFor();
    // The camera is paused during the choice.
    await showQrCodes(page, twoCodes.slice(1));
    await Promise.all([appears(page, 'Unable to recognize this device'), pick(FOREIGN)]);
    await page.getByText('TD412B').waitFor();

    await showQrCodes(page, []);
    await button(page, 'Back').click();
    await pick(buildQrUrl(room));
    await page.getByText('Meeting room 1').waitFor();
  }));
