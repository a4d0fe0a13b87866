import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { buildFirmwareImage } from '../dev/devices/firmware-image.ts';
import { FirmwareRelease } from '../dev/server/firmware-release.ts';
import type { World } from '../dev/server/world.ts';
import { type App, appears, button, visible, withApp } from './app.ts';
import { getNearbyDevice } from './radio.ts';

const display = getNearbyDevice('wifi');
// The server's record of `display` has the id 7001.
const upgradePage = { path: '/devices/7001/upgrade', haste: 20 };
const controlPage = { ...upgradePage, path: '/devices/7001/device-control' };

/** The app sends about 10 kB/s to a device. */
const releaseFirmware = (programBytes: number) => (world: World) => {
  world.release = new FirmwareRelease({ programBytes });
};

async function connectAndOpenUpgrade(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Upgrade/ }).click();
  await button(page, 'Go to Connect').click();
  await button(page, 'Start Upgrade').waitFor();
}

async function connectAndStart(page: Page, label = 'Start Upgrade'): Promise<void> {
  await button(page, label).click();
  await button(page, 'Go to Connect').click();
}

async function checkVersion({ radio }: App, version: string): Promise<void> {
  assert.equal((await radio.readDisplay(display)).memory.version.firmware_version, version);
}

test('rejects damaged firmware, and upgrades the device even if the phone does not detect the restart', () =>
  withApp({ ...upgradePage, prepare: releaseFirmware(2000) }, async (app) => {
    const { page, radio, server } = app;
    const { world } = server;
    await page.getByText('Steadier WiFi').waitFor();
    world.faults.breakOff = 1000;
    await connectAndStart(page);
    await page.getByText('Network error, please try again later').waitFor();
    world.faults.breakOff = null;
    world.release.file[1000] = 0;
    await button(page, 'Retry').click();
    await page.getByText('integrity verification failed').waitFor();
    await checkVersion(app, 'v1.0.5');

    releaseFirmware(2000)(world);
    await radio.setFaults(display, { hideDisconnects: true });
    await Promise.all([appears(page, 'Waiting for Device'), button(page, 'Retry').click()]);
    await page.getByText('upgraded to v1.1.0').waitFor();
    await checkVersion(app, 'v1.1.0');
    await button(page, 'Done').click();
    await page.waitForURL((url) => url.pathname === '/');
  }));

test('the device keeps its firmware after a lost connection, or after the user has cancelled the upgrade', () =>
  withApp({ ...controlPage, prepare: releaseFirmware(50_000) }, async (app) => {
    const { page, radio } = app;
    await connectAndOpenUpgrade(page);
    await radio.setFaults(display, { dropAfterPackets: 0 });
    await button(page, 'Start Upgrade').click();
    const connectionError = page.getByText('The device is not connected over Bluetooth');
    await connectionError.waitFor();
    await connectAndStart(page, 'Retry');
    const transmitting = page.getByText('Transmitting to Device');
    await transmitting.waitFor();
    await page.goBack();
    await button(page, 'Exit & Cancel').waitFor();
    await radio.setFaults(display, { dropAfterPackets: 9 });
    await connectionError.waitFor();

    await connectAndStart(page, 'Retry');
    await transmitting.waitFor();
    assert.equal(await button(page, 'Exit & Cancel').count(), 0);
    await page.goBack();
    await button(page, 'Cancel').click();
    await visible(button(page, 'Back')).click();
    await button(page, 'Exit & Cancel').click();
    await page.waitForURL('**/device-control');
    await checkVersion(app, 'v1.0.5');
  }));

test('shows that the version has not changed when the last packet was lost, and upgrades the device on retry', () =>
  withApp({ ...controlPage, prepare: releaseFirmware(2000) }, async (app) => {
    const { page, radio, server } = app;
    await connectAndOpenUpgrade(page);
    // The first two packets are for service discovery and MTU negotiation.
    const packets = 2 + Math.ceil(server.world.release.file.length / 237);
    await radio.setFaults(display, { dropAfterPackets: packets - 1 });
    await button(page, 'Start Upgrade').click();
    await page.getByText('(expected v1.1.0, actual v1.0.5)').waitFor();
    await button(page, 'Retry').click();
    await page.getByText('Upgrade Successful!').waitFor();
    await checkVersion(app, 'v1.1.0');
  }));

test('in developer mode, upgrades the device with a file from the phone, and shows an error for unsuitable files', () =>
  withApp({ ...controlPage, developerMode: true }, async (app) => {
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
    };
    await connectAndOpenUpgrade(page);
    await Promise.all([
      appears(page, 'Only .zpk firmware files are supported.'),
      pick('Local Upgrade', 'firmware.zip', [1]),
    ]);
    await pick('Local Upgrade', 'other-device.zpk', Array(500).fill(7));
    await start();
    await page.getByText('Firmware version did not change').waitFor();

    await button(page, 'Cancel').click();
    await page.getByRole('button', { name: /^Upgrade/ }).click();
    await pick('Local Upgrade', 'newer.zpk', buildFirmwareImage('01.03.00', 1000));
    await start();
    await page.getByText('upgraded to v1.3.0').waitFor();
  }));
