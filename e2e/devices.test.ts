import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { DeviceResource } from '../src/domain/device/device-resource.ts';
import { type App, type AppOptions, withApp } from './app.ts';
import { signIn } from './sign-in.ts';

/** Someone is signed in and looks at the devices tab with a finger over the glass. */
const withDevices = (options: AppOptions, use: (app: App) => Promise<void>) =>
  withApp({ hasTouch: true, ...options }, async (app) => {
    await signIn(app.page);
    await use(app);
  });

/** A row, the first of that name. */
const device = (page: Page, name: string) => page.getByRole('button', { name }).first();
const selectable = (page: Page, name: string) => page.getByRole('checkbox', { name }).first();
const search = (page: Page) => page.getByRole('searchbox', { name: 'Device Name' });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** "Produce, Gala apples" and "Meeting room 3B". */
const firstDevices = ({ world }: App['server']) => world.devices as [DeviceResource, DeviceResource];

const searches = ({ server }: App) => server.requests.filter((one) => one === 'POST /devices/search').length;

async function pullDown(page: Page) {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', y: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
  await touch('touchStart', 250);
  for (let y = 280; y <= 450; y += 30) await touch('touchMove', y);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('finds devices by name, with one search for all that was typed', () =>
  withDevices({}, async (app) => {
    const { page } = app;
    await device(page, 'Meeting room 3B').waitFor();
    const before = searches(app);

    await search(page).pressSequentially('rack a', { delay: 60 });
    await device(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await device(page, 'Rack A–14 TK527B').waitFor();
    assert.equal(searches(app) - before, 1);

    await search(page).fill('no such thing');
    await page.getByText('No devices match your filter').waitFor();
    await search(page).fill('');
    await device(page, 'Meeting room 3B').waitFor();

    await search(page).fill('rack a');
    await device(page, 'Meeting room 3B').waitFor({ state: 'detached' });
    await button(page, 'Profile').click();
    await button(page, 'Devices').click();
    await device(page, 'Meeting room 3B').waitFor();
    assert.equal(await search(page).inputValue(), '', 'coming back shows the whole list');
  }));

test('narrows the list by status and model, and takes that back', () =>
  withDevices({}, async ({ page }) => {
    await device(page, 'Meeting room 3B').waitFor();
    await button(page, 'Filter').click();
    await button(page, 'Offline').click();
    await button(page, 'TK527B').click();
    await button(page, 'Apply').click();
    await page.getByText('Meeting room 3B', { exact: true }).waitFor({ state: 'detached' });
    await device(page, 'Rack A–14 TK527B').waitFor();
    await button(page, 'Apply').waitFor({ state: 'detached' });
    assert.equal(await page.getByText(/TD412A|TK436B/).count(), 0);

    await button(page, 'Filter').click();
    await button(page, 'Online').click();
    await page.keyboard.press('Escape');
    await device(page, 'Rack A–14 TK527B').waitFor();

    await button(page, 'Filter').click();
    await button(page, 'Reset').click();
    await device(page, 'Meeting room 3B').waitFor();
  }));

test('a filter for a model that has vanished from the server is dropped', () =>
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

test('goes on to the last device while somebody scrolls', () =>
  withDevices({ devices: 70 }, async (app) => {
    const { page, server } = app;
    await device(page, 'Meeting room 3B').waitFor();
    server.world.devices.push({
      ...server.world.devices[0],
      device_id: 'last',
      sn: '0',
      name: 'The very last',
    });

    await page.mouse.move(195, 500);
    while (!(await device(page, 'The very last').count())) {
      await page.mouse.wheel(0, 3000);
      await page.waitForTimeout(50);
    }
    assert.equal(searches(app), 4);
  }));

test('a pull at the top brings what is new', () =>
  withDevices({}, async ({ page, server }) => {
    await device(page, 'Meeting room 3B').waitFor();
    firstDevices(server)[1].name = 'Meeting room 3C';
    await pullDown(page);
    await device(page, 'Meeting room 3C').waitFor();
  }));

test('deletes the selected devices and keeps selected what the server refuses to delete', () =>
  withDevices({}, async ({ page, server }) => {
    const [apples, room] = firstDevices(server);
    server.world.undeletable.add(room.device_id);

    await device(page, 'Produce, Gala apples').click({ delay: 700 });
    await selectable(page, 'Meeting room 3B').click();
    await selectable(page, 'Café menu board').click();
    assert.equal(await button(page, 'Profile').count(), 0, 'the tab bar makes room');
    await button(page, 'Delete (3)').click();
    const confirmation = page.getByRole('dialog', { name: 'Delete' });
    await confirmation.getByRole('button', { name: 'Delete (3)' }).click();

    await page.getByText('Deleted successfully').waitFor();
    await page.getByText('Device deletion failed').waitFor();
    await page.getByText('Café menu board', { exact: true }).waitFor({ state: 'detached' });
    const selected = page.getByRole('checkbox', { name: /T[DK]\d/, checked: true });
    await selected.waitFor();
    assert.match(await selected.innerText(), /Meeting room 3B/);
    assert(!server.world.devices.includes(apples));

    server.world.undeletable.clear();
    await button(page, 'Delete (1)').click();
    await confirmation.getByRole('button', { name: 'Delete (1)' }).click();
    await button(page, 'Profile').waitFor();
    await device(page, 'Rack A–14 TK527B').waitFor();
    await page.getByText('Meeting room 3B', { exact: true }).waitFor({ state: 'detached' });
  }));

test('opens the page of a pressed device, which learns the shape of its picture', () =>
  withDevices({}, async ({ page, server }) => {
    await page.waitForFunction(() =>
      [...document.images].some(({ complete, naturalWidth }) => complete && naturalWidth),
    );
    await device(page, 'Meeting room 3B').click();
    await page.waitForURL(`**/devices/${firstDevices(server)[1].device_id}?aspectRatio=*`);
  }));

test('an account without devices is led to the first one', () =>
  withDevices({ devices: 0 }, async ({ page }) => {
    await page.getByText('No devices yet. Add a device to get started.').waitFor();
    assert.equal(await search(page).count(), 0);
    await button(page, 'Add').click();
    await page.waitForURL('**/add-device');
  }));

test('offline, the rows stay and each failure is told once; back online, what is missing comes by itself', () =>
  withDevices({}, async ({ page }) => {
    await device(page, 'Meeting room 3B').waitFor();
    await page.context().setOffline(true);
    await pullDown(page);
    const complaint = page.getByText('No internet connection');
    await complaint.waitFor();
    await page.waitForTimeout(300);
    assert.equal(await complaint.count(), 1);
    assert(await device(page, 'Meeting room 3B').isVisible());

    await search(page).fill('rack a');
    await button(page, 'Retry').waitFor();
    await page.context().setOffline(false);
    await device(page, 'Rack A–14 TK527B').waitFor();
  }));

test('a session that has ended on the server leads back to the sign-in screen, without a complaint', () =>
  withDevices({}, async ({ page, server }) => {
    await device(page, 'Meeting room 3B').waitFor();
    server.world.sessions.revoke();
    await pullDown(page);
    await page.getByPlaceholder(/Password/).waitFor();
    assert.equal(await page.getByText(/invalid|expired|failed/i).count(), 0);
  }));
