import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { World } from '../dev/server/world.ts';
import { type App, button } from './app.ts';
import { device, pullDown, search, withDevices } from './device-list.ts';
import { scrollUntil } from './scroll.ts';

const searches = ({ server }: App) => server.requests.filter((one) => one === 'POST /devices/search').length;

/** Removes content that is being sent, because the list would poll its status with further searches. */
const prepare = ({ devices }: World) => {
  for (const device of devices) device.display = {};
};

test('searches for a typed name with one request, and shows the whole list again when the tab is reopened', () =>
  withDevices({ prepare }, async (app) => {
    const { page } = app;
    await device(page, 'Meeting room 3B').waitFor();
    await search(page).pressSequentially('rack a', { delay: 20 });
    await device(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await device(page, 'Rack A–14 TK527B').waitFor();
    assert.equal(searches(app), 2, 'one for everything, one for all that was typed');

    await search(page).fill('no such thing');
    await page.getByText('No devices match your filter').waitFor();
    await search(page).fill('');
    await device(page, 'Meeting room 3B').waitFor();

    await search(page).fill('rack');
    await device(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await scrollUntil(page, () => device(page, 'Rack B–02 (4)').isVisible());
    await button(page, 'Profile').click();
    await button(page, 'Devices').click();
    await device(page, 'Meeting room 3B').waitFor();
    assert.equal(await search(page).inputValue(), '', 'coming back shows the whole list');
    const top = await device(page, 'Produce, Gala apples').boundingBox();
    assert(top && top.y > 0, 'from its top');
  }));

test('filters by status and model, discards unapplied changes, and resets the filters', () =>
  withDevices({}, async ({ page }) => {
    await device(page, 'Meeting room 3B').waitFor();
    await button(page, 'Filter').click();
    await button(page, 'Offline').click();
    await button(page, 'TK527B').click();
    await button(page, 'Apply').click();
    await page.getByText('Meeting room 3B', { exact: true }).waitFor({ state: 'detached' });
    await device(page, 'Rack A–14 TK527B').waitFor();
    // The closing dialog still contains the names of the models.
    await page.getByTestId('modal-root').waitFor({ state: 'detached' });
    assert.equal(await page.getByText(/TD412A|TK436B/).count(), 0);

    await button(page, 'Filter').click();
    await button(page, 'Online').click();
    await page.keyboard.press('Escape');
    await device(page, 'Rack A–14 TK527B').waitFor();

    await button(page, 'Filter').click();
    await button(page, 'Reset').click();
    await device(page, 'Meeting room 3B').waitFor();
  }));

test('removes the filter for a model when the server no longer has devices of that model', () =>
  withDevices({}, async ({ page, server }) => {
    await device(page, 'Meeting room 3B').waitFor();
    await button(page, 'Filter').click();
    await button(page, 'TK436B').click();
    await button(page, 'Apply').click();
    await page.getByText('Café menu board', { exact: true }).waitFor({ state: 'detached' });
    await button(page, 'Apply').waitFor({ state: 'detached' });

    server.world.devices = server.world.devices.filter(({ model }) => model !== 'TK436B');
    await pullDown(page);
    await device(page, 'Café menu board').waitFor();
  }));

test('loads all pages while scrolling, and continues with Retry after a failed page', () =>
  withDevices({ devices: 70, prepare }, async (app) => {
    const { page, server } = app;
    await device(page, 'Meeting room 3B').waitFor();
    server.world.devices.push({
      ...server.world.devices[0],
      device_id: 'last',
      sn: '0',
      name: 'The very last',
    });

    server.world.faults.fail = { path: '/search', status: 503, message: 'No power', times: 1 };
    const retry = button(page, 'Retry');
    await scrollUntil(page, () => retry.count());
    await retry.click();
    const last = device(page, 'The very last');
    await scrollUntil(page, () => last.count());
    await last.waitFor();
    assert.equal(searches(app), 5);
  }));
