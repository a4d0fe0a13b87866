import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { button, withApp } from './app.ts';
import { nearby } from './radio.ts';

const display = nearby('wifi');
/** Of the account's device that stands nearby. */
const controlPage = { path: '/devices/7001/device-control' };
const row = (page: Page, label: string) => page.getByRole('button', { name: new RegExp(`^${label}`) });

test('connects to the device and resets it; who changes their mind while the phone is connecting is heeded', () =>
  withApp(controlPage, async ({ page, radio }) => {
    const dialog = page.getByRole('dialog', { name: 'Reset Device' });
    const cancelAndConnect = async () => {
      await page.getByText('Connecting...').waitFor();
      assert(await dialog.getByRole('button', { name: 'Confirm' }).isDisabled());
      await dialog.getByRole('button', { name: 'Cancel' }).click();
      await radio.misbehave(display);
      await page.getByText('Connecting...').waitFor({ state: 'detached' });
    };
    await radio.misbehave(display, { hidden: true });
    await row(page, 'Upgrade').click();
    await button(page, 'Go to Connect').click();
    await row(page, 'Reset').click();
    await cancelAndConnect();

    await radio.misbehave(display, { hidden: true });
    await radio.cutLink(display);
    await row(page, 'Reset').click();
    await button(page, 'Confirm').click();
    await button(page, 'Go to Connect').click();
    await cancelAndConnect();
    assert.deepEqual((await radio.lookInto(display)).performed, []);

    await row(page, 'Reset').click();
    await button(page, 'Confirm').click();
    await page.getByText('Operation successful').waitFor();
    assert.deepEqual((await radio.lookInto(display)).performed, ['reset']);
  }));

test('a link that is lost on the way is told, and the same dialog goes on once it is back', () =>
  withApp(controlPage, async ({ page, radio }) => {
    await row(page, 'Upgrade').click();
    await button(page, 'Go to Connect').click();
    await page.waitForURL('**/upgrade');
    await page.goBack();
    await radio.misbehave(display, { dropAfterPackets: 0 });
    await row(page, 'Restart').click();
    await button(page, 'Confirm').click();
    await page.getByText('The device is not connected over Bluetooth').waitFor();
    await button(page, 'Confirm').click();
    await button(page, 'Go to Connect').click();
    await page.getByText('Operation successful').waitFor();
    assert.deepEqual((await radio.lookInto(display)).performed, ['reboot']);
  }));
