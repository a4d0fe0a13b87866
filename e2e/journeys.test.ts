import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { DEMO_USER } from '../dev/server/world.ts';
import { button, inSight, withApp } from './app.ts';
import { join } from './networks.ts';

const press = (page: Page, name: string | RegExp) => inSight(button(page, name)).first().click();

test('what one page changes, the others show', () =>
  withApp(
    {
      path: '/gateways/301/devices',
      prepare: ({ devices: [, room], deliveries }) => {
        Object.assign(room ?? {}, { gateway_id: '301', display: {} });
        deliveries.duration = 60_000;
      },
    },
    async ({ page }) => {
      await press(page, /Meeting room 3B/);
      await press(page, 'Device Detail');
      await press(page, /^Device Name/);
      await page.getByRole('textbox', { name: 'Device Name' }).fill('Room under test');
      await press(page, 'Confirm');
      await page.getByText('Device name updated').waitFor();
      await press(page, 'Back');
      await press(page, 'Back');
      await inSight(button(page, /Room under test/)).waitFor();

      await press(page, 'Back');
      const row = inSight(button(page, /^Room under test/));
      await row.waitFor();
      await press(page, 'Templates');
      await press(page, 'Side entrance');
      await press(page, 'Apply to device');
      await page.getByRole('checkbox', { name: 'Room under test' }).click();
      await press(page, 'Apply (1)');
      await press(page, 'Apply');
      await page.getByText('Template applied successfully').waitFor();
      await press(page, 'Back');
      await press(page, 'Devices');
      await row.getByRole('progressbar').waitFor();
    },
  ));

test('who signs in next on the same phone finds nothing of the one before', () =>
  withApp({ path: '/devices/7001/wifi-config', haste: 20 }, async ({ page, server }) => {
    server.world.users.push({ ...DEMO_USER, user_id: '42', username: 'Bo', email: 'bo@qel.example' });
    await join(page, 'Depot-Floor', 'pallet-42');
    await press(page, 'Reconfigure');
    await press(page, 'Go to Connect');
    await page.getByRole('heading', { name: 'Saved Networks' }).waitFor();
    await press(page, 'Back');
    await press(page, 'Back');
    await press(page, 'Profile');
    await press(page, 'Logout');
    await press(page, 'Confirm');

    await page.getByPlaceholder('Please input Email').fill('bo@qel.example');
    await page.getByPlaceholder('Please input Password').fill(DEMO_USER.password);
    await page.getByRole('checkbox').click();
    await press(page, 'Login');
    await press(page, /^Produce, Gala apples/);
    await press(page, 'Device Detail');
    await press(page, 'Depot-Floor');
    await press(page, 'Reconfigure');
    await press(page, 'Go to Connect');
    await page.getByRole('heading', { name: 'Available Networks' }).waitFor();
  }));
