import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, appears, button, visible, withApp } from './app.ts';
import { registeredGateway as gateway } from './radio.ts';

const infoPage = { path: '/gateways/301/detail', haste: 20 };

async function openForm(page: Page): Promise<void> {
  await visible(button(page, /^Network Info/)).click();
  await button(page, 'Reconfigure').click();
  await button(page, 'Connect').click();
  await button(page, 'Next').waitFor();
}

/** Presses the button that starts the configuration, and waits until it has succeeded. */
async function configure({ page, radio }: App, name: string): Promise<void> {
  await Promise.all([appears(page, 'Operation successful'), button(page, name).click()]);
  await page.waitForURL('**/gateways/301/detail');
  assert.equal(await radio.isConnected(gateway), false);
}

test('sets a static IP address, even if the connection is lost before the gateway has reported its status', () =>
  withApp(infoPage, async (app) => {
    const { page, radio } = app;
    await openForm(page);
    await button(page, 'IP Acquisition Method, DHCP').click();
    await page.getByText('Static IP', { exact: true }).click();
    await page.getByText('Confirm', { exact: true }).click();
    await page.getByLabel('IP Address').fill('10.20.1.99');
    await page.getByLabel('Subnet Mask').fill('255.255.255.0');
    await button(page, 'Next').click();
    await page.getByText('Gateway is required').waitFor();
    await page.getByLabel('Gateway', { exact: true }).fill('10.20.1.1');
    // The connection is lost after the gateway has accepted the settings, while it sends its status.
    await radio.setFaults(gateway, { dropAfterPackets: 4 });
    await configure(app, 'Next');
    const { wan_type, wan_ip } = await radio.readGatewayNetwork(gateway);
    assert.deepEqual([wan_type, wan_ip], [0, '10.20.1.99']);
  }));

test('a gateway that failed to reach the server is configured on retry, even after a Bluetooth disconnect', () =>
  withApp(infoPage, async (app) => {
    const { page, radio } = app;
    await openForm(page);
    await radio.setServerReachable(gateway, false);
    await button(page, 'Next').click();
    await page
      .getByText(/^Gateway platform connection timed out/)
      .first()
      .waitFor();
    await radio.setServerReachable(gateway, true);
    await radio.dropConnection(gateway);
    await configure(app, 'Retry');
  }));

test('going back disconnects the gateway, and no message appears afterwards', () =>
  withApp(infoPage, async ({ page, radio }) => {
    const leave = async (goBack = () => visible(button(page, 'Back')).click()) => {
      await goBack();
      await button(page, /^Network Info/).waitFor();
      await page.waitForTimeout(300);
      assert.equal(await radio.isConnected(gateway), false);
      assert.equal(await page.getByText(/failed|successful/).count(), 0);
    };
    await radio.setFaults(gateway, { hidden: true });
    await button(page, /^Network Info/).click();
    await button(page, 'Reconfigure').click();
    await Promise.all([appears(page, 'Searching'), button(page, 'Connect').click()]);
    await leave();

    await radio.setFaults(gateway);
    await openForm(page);
    await leave(async () => void (await page.goBack()));

    await openForm(page);
    await radio.setServerReachable(gateway, false);
    await button(page, 'Next').click();
    await page
      .getByTestId('multi-step-progress-current')
      .getByText('Connecting to platform')
      .first()
      .waitFor();
    await leave();
  }));
