import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { buildFirmwareImage } from '../dev/devices/firmware-image.ts';
import { FirmwareRelease } from '../dev/server/firmware-release.ts';
import { type App, button, inSight, withApp } from './app.ts';
import { nearby } from './radio.ts';

const display = nearby('wifi');
/** Of the account's device that stands nearby. */
const upgradePage = { path: '/devices/7001/upgrade', haste: 20 };

const controlPage = { ...upgradePage, path: '/devices/7001/device-control' };

/** The phone asks for the device's services and for the size of a packet first. */
const PACKETS = 2 + Math.ceil(new FirmwareRelease().file.length / 237);

async function openFromControl(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Upgrade/ }).click();
  await button(page, 'Go to Connect').click();
  await button(page, 'Start Upgrade').waitFor();
}

async function connectAndStart(page: Page, label = 'Start Upgrade'): Promise<void> {
  await button(page, label).click();
  await button(page, 'Go to Connect').click();
}

async function seeVersion({ radio }: App, version: string): Promise<void> {
  assert.equal((await radio.lookInto(display)).memory.version.firmware_version, version);
}

async function seeSuccess(app: App): Promise<void> {
  await app.page.getByText('Upgrade Successful!').waitFor();
  await seeVersion(app, 'v1.1.0');
}

test('brings the newest release to a device, although the phone misses that it restarts', () =>
  withApp(upgradePage, async (app) => {
    const { page, radio } = app;
    await page.getByText('Steadier WiFi').waitFor();
    await radio.misbehave(display, { hideDisconnects: true });
    await connectAndStart(page);
    await page.getByText('Transmitting to Device').waitFor();
    await page.getByText('Waiting for Device').waitFor();
    await seeSuccess(app);
    assert(await page.getByText('upgraded to v1.1.0').isVisible());
    await button(page, 'Done').click();
    await page.waitForURL((url) => url.pathname === '/');
  }));

test('a download that breaks off or was tampered with never gets to the device', () =>
  withApp(upgradePage, async (app) => {
    const { page, server } = app;
    const { release, faults } = server.world;
    await button(page, 'Start Upgrade').waitFor();
    faults.breakOff = 2000;
    await connectAndStart(page);
    await page.getByText('Device Upgrade Failed').waitFor();
    faults.breakOff = null;
    release.file[3000] = 0;
    await button(page, 'Retry').click();
    await page.getByText('integrity verification failed').waitFor();
    await seeVersion(app, 'v1.0.5');
    server.world.release = new FirmwareRelease();
    await button(page, 'Retry').click();
    await seeSuccess(app);
  }));

test('a link that is lost, first or last or in the middle, leaves the old version; then it is tried again', () =>
  withApp(controlPage, async (app) => {
    const { page, radio } = app;
    await openFromControl(page);
    await radio.misbehave(display, { dropAfterPackets: PACKETS - 1 });
    await button(page, 'Start Upgrade').click();
    await page.getByText('(expected v1.1.0, actual v1.0.5)').waitFor();

    await radio.misbehave(display, { dropAfterPackets: 0 });
    await button(page, 'Retry').click();
    const lost = page.getByText('The device is not connected over Bluetooth');
    await lost.waitFor();
    await connectAndStart(page, 'Retry');
    await page.getByText('Transmitting to Device').waitFor();
    await radio.misbehave(display, { dropAfterPackets: 9 });
    await lost.waitFor();
    await seeVersion(app, 'v1.0.5');
    await connectAndStart(page, 'Retry');
    await seeSuccess(app);
  }));

test('who leaves in the middle is asked first, and the device keeps what it has', () =>
  withApp(controlPage, async (app) => {
    const { page, server } = app;
    server.world.release = new FirmwareRelease({ programBytes: 50_000 });
    await openFromControl(page);
    await button(page, 'Start Upgrade').click();
    await page.getByText('Transmitting to Device').waitFor();
    await page.goBack();
    await button(page, 'Cancel').click();
    await inSight(button(page, 'Back')).click();
    await button(page, 'Exit & Cancel').click();
    await page.waitForURL('**/device-control');
    await seeVersion(app, 'v1.0.5');
  }));

test('a developer sends a file from the phone, and hears when it was the wrong one', () =>
  withApp({ ...upgradePage, developer: true }, async (app) => {
    const { page } = app;
    const pick = async (label: string, name: string, content: number[]) => {
      const chooser = page.waitForEvent('filechooser');
      await button(page, label).click();
      const buffer = Buffer.from(content);
      await (await chooser).setFiles({ name, mimeType: 'application/octet-stream', buffer });
    };
    const start = async () => {
      await button(page, 'Start Upgrade').click();
      await page.getByRole('dialog').getByRole('button', { name: 'Start Upgrade' }).click();
      await button(page, 'Go to Connect').click();
    };
    await pick('Local Upgrade', 'firmware.zip', [1]);
    await page.getByText('Only .zpk firmware files are supported.').waitFor();
    await pick('Local Upgrade', 'other-device.zpk', Array(500).fill(7));
    await start();
    await page.getByText('Firmware version did not change').waitFor();

    await app.restart();
    await pick('Local Upgrade', 'newer.zpk', buildFirmwareImage('01.03.00', 5000));
    await start();
    await page.getByText('upgraded to v1.3.0').waitFor();
  }));
