import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { World } from '../dev/server/world.ts';
import { type App, button } from './app.ts';
import { deviceRow, pullToRefresh, searchField, withDevices } from './device-list.ts';
import { scrollUntil } from './scroll.ts';

const searches = ({ server }: App) => server.requests.filter((one) => one === 'POST /devices/search').length;

/** Removes content that is being sent, because the list would poll its status with further searches. */
const prepare = ({ devices }: World) => {
  for (const device of devices) device.display = {};
};

test('searches for a typed name with one request, and shows the whole list again when the tab is reopened', () =>
  withDevices({ prepare }, async (app) => {
    const { page } = app;
    await deviceRow(page, 'Meeting room 3B').waitFor();
    await searchField(page).focus();
    // By script, because a busy machine can take longer between two keys than the search waits for the next one.
    await page.evaluate(() => {
      for (const letter of 'rack a') document.execCommand('insertText', false, letter);
    });
    await deviceRow(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await deviceRow(page, 'Rack A–14').waitFor();
    assert.equal(searches(app), 2, 'one request for the whole list, one for the typed text');

    await searchField(page).fill('no such thing');
    await page.getByText('No devices match your filter').waitFor();
    await searchField(page).fill('');
    await deviceRow(page, 'Meeting room 3B').waitFor();

    await searchField(page).fill('rack');
    await deviceRow(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await scrollUntil(page, () => deviceRow(page, 'Rack B–02 (4)').isVisible());
    await button(page, 'Profile').click();
    await button(page, 'Devices').click();
    await deviceRow(page, 'Meeting room 3B').waitFor();
    assert.equal(await searchField(page).inputValue(), '', 'the search field is empty');
    const top = await deviceRow(page, 'Produce, Gala apples').boundingBox();
    assert(top && top.y > 0, 'the list starts at its top');
  }));

test('filters by status and model, discards unapplied changes, and resets the filters', () => {
  const setUpRack = ({ devices }: World) => {
    const rack = devices.find(({ name }) => name === 'Rack A–14');
    const state = { online_status: 'offline', gateway_association_status: 'bound' };
    Object.assign(rack ?? {}, state, { model: 'TK527B' });
  };
  return withDevices({ prepare: setUpRack }, async ({ page }) => {
    await deviceRow(page, 'Meeting room 3B').waitFor();
    await button(page, 'Filter').click();
    await button(page, 'Offline').click();
    await button(page, 'TK527B').click();
    await button(page, 'Apply').click();
    await page.getByText('Meeting room 3B', { exact: true }).waitFor({ state: 'detached' });
    await deviceRow(page, 'Rack A–14 TK527B').waitFor();
    // The closing dialog still contains the names of the models.
    await page.getByTestId('modal-root').waitFor({ state: 'detached' });
    assert.equal(await page.getByText(/TD412A|TK436B/).count(), 0);

    await button(page, 'Filter').click();
    await button(page, 'Online').click();
    await page.keyboard.press('Escape');
    await deviceRow(page, 'Rack A–14 TK527B').waitFor();

    await button(page, 'Filter').click();
    await button(page, 'Reset').click();
    await deviceRow(page, 'Meeting room 3B').waitFor();
  });
});

test('removes the filter for a model when the server no longer has devices of that model', () => {
  const setUpModels = ({ devices }: World) => {
    for (const device of devices) device.model = device.name === 'Café menu board' ? 'TD412A' : 'TK436B';
  };
  return withDevices({ prepare: setUpModels }, async ({ page, server }) => {
    await deviceRow(page, 'Meeting room 3B').waitFor();
    await button(page, 'Filter').click();
    await button(page, 'TK436B').click();
    await button(page, 'Apply').click();
    await page.getByText('Café menu board', { exact: true }).waitFor({ state: 'detached' });
    await button(page, 'Apply').waitFor({ state: 'detached' });

    server.world.devices = server.world.devices.filter(({ model }) => model !== 'TK436B');
    await pullToRefresh(page);
    await deviceRow(page, 'Café menu board').waitFor();
  });
});

test('loads all pages while scrolling, and continues with Retry after a failed page', () =>
  withDevices({ devices: 70, prepare }, async (app) => {
    const { page, server } = app;
    await deviceRow(page, 'Meeting room 3B').waitFor();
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
    const last = deviceRow(page, 'The very last');
    await scrollUntil(page, () => last.count());
    await last.waitFor();
    assert.equal(searches(app), 5);
  }));
