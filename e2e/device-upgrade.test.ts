import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { buildFirmwareImage } from '../dev/devices/firmware-image.ts';
import { FirmwareRelease } from '../dev/server/firmware-release.ts';
import type { World } from '../dev/server/world.ts';
import { type App, appears, button, inSight, withApp } from './app.ts';
import { nearby } from './radio.ts';

const display = nearby('wifi');
/** Of the account's device that stands nearby. */
const upgradePage = { path: '/devices/7001/upgrade', haste: 20 };
const controlPage = { ...upgradePage, path: '/devices/7001/device-control' };

/** Firmware that takes a second for each 10 kB to send. */
const release = (programBytes: number) => (world: World) => {
  world.release = new FirmwareRelease({ programBytes });
};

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

test('brings the newest release to a device once it is whole, although the phone misses that the device restarts', () =>
  withApp({ ...upgradePage, prepare: release(2000) }, async (app) => {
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
    await seeVersion(app, 'v1.0.5');

    release(2000)(world);
    await radio.misbehave(display, { hideDisconnects: true });
    await Promise.all([appears(page, 'Waiting for Device'), button(page, 'Retry').click()]);
    await page.getByText('upgraded to v1.1.0').waitFor();
    await seeVersion(app, 'v1.1.0');
    await button(page, 'Done').click();
    await page.waitForURL((url) => url.pathname === '/');
  }));

test('a link that is lost, first or in the middle, leaves the old version; so does a user, who is asked first', () =>
  withApp({ ...controlPage, prepare: release(50_000) }, async (app) => {
    const { page, radio } = app;
    await openFromControl(page);
    await radio.misbehave(display, { dropAfterPackets: 0 });
    await button(page, 'Start Upgrade').click();
    const lost = page.getByText('The device is not connected over Bluetooth');
    await lost.waitFor();
    await connectAndStart(page, 'Retry');
    const transmitting = page.getByText('Transmitting to Device');
    await transmitting.waitFor();
    await page.goBack();
    await button(page, 'Exit & Cancel').waitFor();
    await radio.misbehave(display, { dropAfterPackets: 9 });
    await lost.waitFor();

    await connectAndStart(page, 'Retry');
    await transmitting.waitFor();
    assert.equal(await button(page, 'Exit & Cancel').count(), 0);
    await page.goBack();
    await button(page, 'Cancel').click();
    await inSight(button(page, 'Back')).click();
    await button(page, 'Exit & Cancel').click();
    await page.waitForURL('**/device-control');
    await seeVersion(app, 'v1.0.5');
  }));

test('a device that misses the end tells its old version, and is sent the new one again', () =>
  withApp({ ...controlPage, prepare: release(2000) }, async (app) => {
    const { page, radio, server } = app;
    await openFromControl(page);
    // The phone asks for the device's services and for the size of a packet first.
    const packets = 2 + Math.ceil(server.world.release.file.length / 237);
    await radio.misbehave(display, { dropAfterPackets: packets - 1 });
    await button(page, 'Start Upgrade').click();
    await page.getByText('(expected v1.1.0, actual v1.0.5)').waitFor();
    await button(page, 'Retry').click();
    await page.getByText('Upgrade Successful!').waitFor();
    await seeVersion(app, 'v1.1.0');
  }));

test('a developer sends a file from the phone, and hears when it was the wrong one', () =>
  withApp({ ...controlPage, developer: true }, async (app) => {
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
    await openFromControl(page);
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
