import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { DEMO_USER } from '../dev/server/world.ts';
import { button, goBack, pickFromMenu, visible, withApp } from './app.ts';
import { selectNetwork } from './networks.ts';

const press = (page: Page, name: string | RegExp) => visible(button(page, name)).first().click();

test('after renaming a device and applying a template to it, the device lists show the new name and the progress', () =>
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
      await goBack(page);
      await goBack(page);
      await visible(button(page, /Room under test/)).waitFor();

      await goBack(page);
      const row = visible(button(page, /^Room under test/));
      await row.waitFor();
      await press(page, 'Templates');
      await press(page, 'Side entrance');
      await press(page, 'Apply to device');
      await page.getByRole('checkbox', { name: 'Room under test' }).click();
      await press(page, 'Apply (1)');
      await press(page, 'Apply');
      await page.getByText('Template applied successfully').waitFor();
      await goBack(page);
      await press(page, 'Devices');
      await row.getByRole('progressbar').waitFor();
    },
  ));

test('a record that another user has deleted is shown as missing, leaves the list, and can still be deleted', () =>
  withApp({ path: '/gateway' }, async ({ page, server: { world } }) => {
    const [north, south] = world.gateways;
    /** Another user deletes the record just before this user changes it. */
    const deleteBeforeChange = (path: string, deleteRecord: () => void) =>
      page.route(path, (route) => {
        if (route.request().method() !== 'GET') deleteRecord();
        return route.continue();
      });
    await visible(button(page, /^Warehouse north/)).waitFor();
    world.gateways = world.gateways.filter((one) => one !== north);
    await press(page, /^Warehouse north/);
    await visible(page.getByText('The gateway does not exist')).first().waitFor();
    await goBack(page);
    await button(page, /^Warehouse north/).waitFor({ state: 'detached' });

    const selectDelete = async () => {
      await press(page, 'More');
      await pickFromMenu(page, 'Delete');
    };
    await press(page, /^Warehouse south/);
    await press(page, 'Detail');
    await visible(button(page, /^Gateway name/)).waitFor();
    await deleteBeforeChange(`**/gateways/${south?.gateway_id}`, () => {
      world.gateways = world.gateways.filter((one) => one !== south);
    });
    await selectDelete();
    await page.getByLabel('Gateway SN').fill(south?.sn ?? '');
    await press(page, 'Delete Gateway');
    await page.getByText('Gateway deleted').waitFor();

    await goBack(page);
    await press(page, /^Produce, Gala apples/);
    await press(page, 'Device Detail');
    await visible(button(page, /^Device Name/)).waitFor();
    await deleteBeforeChange(`**/devices/${world.devices[0]?.device_id}`, () => {
      world.devices = world.devices.slice(1);
    });
    await selectDelete();
    await press(page, 'Confirm');
    await page.getByText('Operation successful').waitFor();

    await press(page, 'Templates');
    await press(page, 'Side entrance');
    await visible(button(page, /^Name/)).click();
    const template = world.templates.find(({ name }) => name === 'Side entrance');
    await deleteBeforeChange(`**/templates/${template?.template_id}`, () => {
      world.templates = world.templates.filter((one) => one !== template);
    });
    await page.getByRole('textbox', { name: 'Enter template name' }).fill('Back door');
    await press(page, 'Confirm');
    await visible(page.getByText('Template not found')).first().waitFor();
    await goBack(page);
    await visible(button(page, 'Meeting room 2A')).first().waitFor();
    await button(page, 'Side entrance').first().waitFor({ state: 'detached' });
  }));

test('does not show the saved networks of the previous user after another user has signed in', () =>
  withApp({ path: '/devices/7001/wifi-config', haste: 20 }, async ({ page, server }) => {
    server.world.users.push({ ...DEMO_USER, user_id: '42', username: 'Bo', email: 'bo@qel.example' });
    await selectNetwork(page, 'Depot-Floor', 'pallet-42');
    await press(page, 'Reconfigure');
    await press(page, 'Go to Connect');
    await page.getByRole('heading', { name: 'Saved Networks' }).waitFor();
    await goBack(page);
    await goBack(page);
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
