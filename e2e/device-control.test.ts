import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { button, withApp } from './app.ts';
import { getNearbyDevice } from './radio.ts';

const display = getNearbyDevice('wifi');
// The server's record of `display` has the id 7001.
const controlPage = { path: '/devices/7001/device-control' };
const row = (page: Page, label: string) => page.getByRole('button', { name: new RegExp(`^${label}`) });

test('connects to the device and resets it, but not if the user cancels while the phone is connecting', () =>
  withApp(controlPage, async ({ page, radio }) => {
    const dialog = page.getByRole('dialog', { name: 'Reset Device' });
    const cancelWhileConnecting = async () => {
      await page.getByText('Connecting...').waitFor();
      assert(await dialog.getByRole('button', { name: 'Confirm' }).isDisabled());
      await dialog.getByRole('button', { name: 'Cancel' }).click();
      await radio.setFaults(display);
      await page.getByText('Connecting...').waitFor({ state: 'detached' });
    };
    await radio.setFaults(display, { hidden: true });
    await row(page, 'Upgrade').click();
    await button(page, 'Go to Connect').click();
    await row(page, 'Reset').click();
    await cancelWhileConnecting();

    await radio.setFaults(display, { hidden: true });
    await radio.dropConnection(display);
    await row(page, 'Reset').click();
    await button(page, 'Confirm').click();
    await button(page, 'Go to Connect').click();
    await cancelWhileConnecting();
    assert.deepEqual((await radio.readDisplay(display)).performed, []);

    await row(page, 'Reset').click();
    await button(page, 'Confirm').click();
    await page.getByText('Operation successful').waitFor();
    assert.deepEqual((await radio.readDisplay(display)).performed, ['reset']);
  }));

test('shows an error when the connection is lost during a restart, and restarts the device when confirmed again', () =>
  withApp(controlPage, async ({ page, radio }) => {
    await row(page, 'Upgrade').click();
    await button(page, 'Go to Connect').click();
    await page.waitForURL('**/upgrade');
    await page.goBack();
    await radio.setFaults(display, { dropAfterPackets: 0 });
    await row(page, 'Restart').click();
    await button(page, 'Confirm').click();
    await page.getByText('The device is not connected over Bluetooth').waitFor();
    await button(page, 'Confirm').click();
    await button(page, 'Go to Connect').click();
    await page.getByText('Operation successful').waitFor();
    assert.deepEqual((await radio.readDisplay(display)).performed, ['reboot']);
  }));
