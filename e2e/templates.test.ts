import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { World } from '../dev/server/world.ts';
import { button, longPress, pickFromMenu, visible, withApp } from './app.ts';
import { scrollUntil } from './scroll.ts';

const selectable = (page: Page, name: string) => page.getByRole('checkbox', { name }).first();

async function deleteSelected(page: Page, count: number): Promise<void> {
  await button(page, `Delete (${count})`).click();
  const confirmation = page.getByRole('dialog', { name: 'Delete Templates' });
  await confirmation.getByRole('button', { name: `Delete (${count})` }).click();
}

test('searches and deletes templates, and keeps those selected that the server refuses to delete', () =>
  withApp({ path: '/templates' }, async ({ page, server }) => {
    const stays = server.world.templates.find(({ name }) => name === 'Side entrance')?.template_id ?? '';
    server.world.undeletable.add(stays);
    await longPress(button(page, 'Breakfast buffet').first());
    await selectable(page, 'Meeting room 2A').click();
    await button(page, 'Delete (2)').waitFor();
    assert.equal(await button(page, 'Profile').count(), 0, 'the tab bar is hidden');

    await button(page, 'Search').click();
    await page.getByRole('searchbox', { name: 'Template Name' }).fill('ENTR');
    await selectable(page, 'Meeting room 2A').waitFor({ state: 'detached' });
    await button(page, 'Delete (0)').waitFor();
    await page.getByRole('checkbox', { name: 'Select All' }).click();
    const entrances = server.world.templates.filter(({ name }) => /entr/i.test(name)).length;
    await deleteSelected(page, entrances);
    await page.getByText('Deleted successfully').waitFor();
    await page.getByText('Failed to delete templates').waitFor();

    server.world.undeletable.clear();
    await deleteSelected(page, 1);
    await page.getByText('No matching templates in the current list').waitFor();
    await button(page, 'Cancel').click();
    await button(page, 'Profile').waitFor();
    await button(page, 'Breakfast buffet').first().waitFor();
  }));

test('copies a template from the library, renames it, copies its link and deletes it', () =>
  withApp({ path: '/templates', permissions: ['clipboard-read', 'clipboard-write'] }, async (app) => {
    const { page, server } = app;
    server.world.templates = [];
    const [original] = server.world.publicTemplates;
    Object.assign(original ?? {}, { name: 'Side entrance'.padEnd(50, '.') });
    await page.reload();
    await page.getByText('No templates yet. Create one to get started.').waitFor();
    await button(page, 'Add').click();
    await button(page, /^Side entrance\./).click();
    await button(page, 'Save to My Templates').click();
    await button(page, 'Confirm').click();
    await page.getByText('Template copied successfully').waitFor();

    await visible(button(page, /^Name/)).click();
    const name = page.getByRole('textbox', { name: 'Enter template name' });
    assert.equal(await name.inputValue(), `${'Side entrance'.padEnd(43, '.')} (Copy)`);
    await name.fill('');
    await page.getByText('Content cannot be empty').waitFor();
    await name.fill('South gate');
    await name.press('Enter');
    await page.getByText('Template renamed successfully').waitFor();
    await visible(page.getByRole('heading', { name: 'South gate' })).waitFor();

    await page.getByRole('link', { name: 'Copy Link' }).click();
    await page.getByText('Copied to clipboard').waitFor();
    const link = await page.evaluate(() => navigator.clipboard.readText());
    assert.equal(link, `http://europe.qel.test/templates/${server.world.templates[0]?.template_id}`);

    await button(page, 'More').click();
    await pickFromMenu(page, 'Delete');
    // The template disappears from the list even if the list can't be reloaded.
    server.world.faults.fail = { path: '/templates', status: 500, message: 'common.internal_error' };
    await button(page, 'Confirm').click();
    await page.getByText('Deleted successfully').waitFor();
    await page.getByText('No templates yet. Create one to get started.').waitFor();
  }));

test('applies a template to several devices, except those that are upgrading, deleted or offline', () =>
  withApp({ path: '/templates/3/select-devices' }, async ({ page, server }) => {
    const [apples, room, cafe, , entrance, gate] = server.world.devices;
    assert(apples && room && cafe && entrance && gate);
    cafe.running_status = 'upgrading';
    await page.reload();
    for (const { name } of [cafe, apples, room, entrance, gate]) await selectable(page, name ?? '').click();
    await button(page, 'Apply (5)').click();
    await page.getByText("The device is being upgraded. Content can't be sent right now.").waitFor();
    await page.getByText(/applied to Produce, Gala apples \+ 3 devices immediately/).waitFor();
    server.world.faults.fail = { path: '/apply', status: 500, message: 'common.internal_error', times: 1 };
    await button(page, 'Apply').click();
    await page
      .getByText(/went wrong|failed|error/i)
      .first()
      .waitFor();
    // Another user deletes one of the selected devices.
    server.world.devices = server.world.devices.filter((one) => one !== entrance);
    await button(page, 'Apply (4)').click();
    await button(page, 'Apply').click();
    await visible(page.getByText('Device not found')).first().waitFor();
    gate.online_status = 'offline';
    await button(page, 'Apply (3)').click();
    await button(page, 'Apply').click();
    await visible(page.getByText('Device is offline')).first().waitFor();
    await button(page, 'Apply (2)').click();
    await button(page, 'Apply').click();
    await page.getByText('Template applied successfully').waitFor();
    await page.waitForURL('**/templates/3');
    assert.deepEqual(
      [apples, room, cafe].map(({ display }) => display?.status),
      ['pending', 'pending', cafe.display?.status],
    );
  }));

test('finds a device on a page that is not loaded yet, and retries after the template or a page failed to load', () => {
  const failure = { status: 500, message: 'common.internal_error', times: 1 };
  const prepare = ({ faults }: World) => {
    faults.fail = { path: '/templates/3', ...failure };
  };
  return withApp({ path: '/templates/3/select-devices', prepare }, async ({ page, server }) => {
    await button(page, 'Retry').click();
    const last = server.world.devices.findLast(({ online_status }) => online_status === 'online');
    assert(last?.name);
    last.name = 'The very last';
    await selectable(page, 'Meeting room 3B').waitFor();
    server.world.faults.fail = { path: '/search', ...failure };
    await button(page, 'Search').click();
    const search = page.getByRole('searchbox', { name: 'Search Devices' });
    await search.fill('very last');
    await button(page, 'Retry').click();
    await selectable(page, last.name).waitFor();
    await search.fill('no such thing');
    await page.getByText(/^No matching devices/).waitFor();
  });
});

test('scrolling through search results loads further pages, even if many of their devices do not match', () => {
  const prepare = ({ devices }: World) => {
    for (const [index, device] of devices.entries()) {
      device.name = index < 30 || index === 119 ? `Shelf ${index}` : `Door ${index}`;
      device.online_status = 'online';
    }
  };
  return withApp({ path: '/templates/3/select-devices', devices: 120, prepare }, async ({ page }) => {
    await selectable(page, 'Shelf 1').waitFor();
    await scrollUntil(page, () => selectable(page, 'Door 60').count());
    await button(page, 'Search').click();
    await page.getByRole('searchbox', { name: 'Search Devices' }).fill('shelf');
    await selectable(page, 'Door 60').waitFor({ state: 'detached' });
    const top = await selectable(page, 'Shelf 1').boundingBox();
    assert(top && top.y > 0, 'the list starts at its top');
    await scrollUntil(page, () => selectable(page, 'Shelf 119').count());
    await selectable(page, 'Shelf 119').waitFor();
  });
});

test("the editor's packaged page shows the picture from its route, otherwise an empty sheet", () =>
  withApp({ path: '/about' }, async ({ page, server }) => {
    const file = new URL('../assets/html/templater.html', import.meta.url);
    const picture = `http://europe.qel.test${server.world.templates[0]?.preview_url}`;
    const sheet = page.locator('#sheet');
    const getPictureWidth = () => sheet.evaluate((image: HTMLImageElement) => image.naturalWidth);
    await page.goto(`${file}?route=/templatePreview?image=${encodeURIComponent(picture)}`);
    await page.waitForLoadState('load');
    assert.equal(await getPictureWidth(), 400);
    await page.goto(`${file}?route=/templatePreview`);
    assert.equal(await getPictureWidth(), 0);
    assert(await sheet.isVisible());
  }));
