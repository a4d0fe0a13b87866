import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, appears, button, visible, withApp } from './app.ts';
import { selectNetwork, typePassword } from './networks.ts';
import { getNearbyDevice } from './radio.ts';

const display = getNearbyDevice('wifi');
const quick = { haste: 20, reducedMotion: 'reduce' } as const;
const statusPage = { ...quick, path: '/devices/7001/wifi' };
const networksPage = { ...quick, path: '/devices/7001/wifi-config' };

async function waitUntilJoined({ page, radio }: App, ssid: string): Promise<void> {
  await page.waitForURL('**/devices/7001/wifi');
  const { memory } = await radio.readDisplay(display);
  assert.deepEqual([memory.wifi_status?.ssid, memory.mqtt_status?.connect_status], [ssid, 2]);
  assert.equal(await radio.isConnected(display), false);
}

async function reconfigure(page: Page): Promise<void> {
  await button(page, 'Reconfigure').click();
  await button(page, 'Go to Connect').click();
}

test('changes the network: wrong and correct password, saved network, hidden network', () =>
  withApp(statusPage, async (app) => {
    const { page, radio } = app;
    await page.getByText('Depot-Floor').waitFor();
    await page.getByText('-51 dBm').waitFor();
    await reconfigure(page);
    await selectNetwork(page, '办公室', 'bangongsh');
    await button(page, 'Retry').waitFor();
    assert(await page.getByText('WiFi connection failed').first().isVisible());
    await visible(button(page, 'Back')).click();
    await selectNetwork(page, '办公室', 'bangongshi');
    await waitUntilJoined(app, '办公室');
    await page.getByText('-58 dBm').waitFor();

    await reconfigure(page);
    await page.getByText('Saved Networks').waitFor();
    await radio.changeNetwork(display, '办公室', { password: 'xin-mima' });
    await selectNetwork(page, '办公室');
    await button(page, 'Retry').waitFor();
    await visible(button(page, 'Back')).click();
    await selectNetwork(page, '办公室', 'xin-mima');
    await waitUntilJoined(app, '办公室');
    await reconfigure(page);
    await selectNetwork(page, '办公室');
    await waitUntilJoined(app, '办公室');
    assert(!(await page.evaluate(() => JSON.stringify(localStorage))).includes('bangongshi'));

    await reconfigure(page);
    await button(page, 'Manually Add WiFi').click();
    await page.getByPlaceholder('Enter network name').fill('Vault');
    await typePassword(page, 'behind-the-shelf');
    await button(page, 'Confirm').click();
    await waitUntilJoined(app, 'Vault');
  }));

test('going back during a network change disconnects the device, and sends it no more commands', () =>
  withApp(statusPage, async ({ page, radio }) => {
    const checkDisconnected = async (performed: string[]) => {
      await button(page, 'Reconfigure').waitFor();
      await page.waitForTimeout(300);
      assert.deepEqual((await radio.readDisplay(display)).performed, performed);
      assert.equal(await radio.isConnected(display), false);
    };
    // Delays replies, so that the user leaves while one is pending.
    await radio.setFaults(display, { reply: { lateMs: 150 } });
    await reconfigure(page);
    while (!(await radio.readDisplay(display)).performed.length) await page.waitForTimeout(50);
    const errorToast = appears(page, 'not connected over Bluetooth').then(
      () => 'told',
      () => 'page closed',
    );
    await visible(button(page, 'Back')).click();
    assert.equal(await Promise.race([errorToast, checkDisconnected(['wifi_scan'])]), undefined);
    await radio.setFaults(display);

    await reconfigure(page);
    await selectNetwork(page, 'Cellar');
    await page.getByTestId('multi-step-progress-current').getByText('Connecting to server').waitFor();
    await page.goBack();
    await button(page, 'Cancel').click();
    await visible(button(page, 'Back')).click();
    await button(page, 'Exit Configuration').click();
    await checkDisconnected(['wifi_scan', 'wifi_scan', 'wifi_reload', 'mqtt_reload']);
  }));

test('the network change can be repeated after a failed server connection or a lost Bluetooth connection', () =>
  withApp(networksPage, async (app) => {
    const { page, radio } = app;
    await selectNetwork(page, 'Cellar');
    await page.getByText('Server connection failed').first().waitFor();
    await visible(button(page, 'Back')).click();

    await selectNetwork(page, 'Visitors');
    await radio.setFaults(display, { hidden: true });
    await radio.dropConnection(display);
    await page.getByText('Bluetooth device not found').first().waitFor();
    await radio.setFaults(display);
    // The page must not wait for a server that doesn't respond.
    await page.route('**/devices/7001', () => {});
    await button(page, 'Retry').click();
    await waitUntilJoined(app, 'Visitors');
  }));

test('shows the new network even if the device has not reported it to the server yet', () =>
  withApp(statusPage, async (app) => {
    const { page } = app;
    await page.getByText('-51 dBm').waitFor();
    await page.route('**/report', (route) => route.abort());
    await reconfigure(page);
    await selectNetwork(page, 'Visitors');
    await waitUntilJoined(app, 'Visitors');
    await visible(page.getByText('-74 dBm')).waitFor();
    // Waits for the server's response, which still contains the previous network.
    await page.waitForTimeout(300);
    assert(await visible(page.getByText('Visitors')).isVisible());
  }));

test('in a browser, the page for saved networks redirects to the profile', () =>
  withApp({ path: '/network-management' }, async ({ page }) => {
    await page.waitForURL('**/profile');
    await button(page, 'Network Management').click();
    await button(page, 'User Settings').click();
    await page.waitForURL('**/profile-settings');
  }));
