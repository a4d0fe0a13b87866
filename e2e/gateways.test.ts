import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { World } from '../dev/server/world.ts';
import { button, pickFromMenu, visible, withApp } from './app.ts';
import { scrollUntil } from './scroll.ts';

test('renames a gateway, deletes it after its serial number was entered, and does not request it afterwards', () =>
  withApp({ path: '/gateway' }, async ({ page, server }) => {
    const [gateway] = server.world.gateways;
    assert(gateway);
    await button(page, /^Warehouse north/).dblclick();
    await visible(button(page, /^9\s*Online$/)).waitFor();
    // The second click must not open the menu of the next page, which is in the same position.
    await button(page, 'Detail').dblclick();
    await button(page, /^Gateway name/).click();
    await page.getByLabel('Gateway name', { exact: true }).fill(' Warehouse west ');
    await button(page, 'Save').click();
    await page.getByText('Updated successfully').waitFor();
    assert.equal(gateway.name, 'Warehouse west');

    await visible(button(page, 'More')).click();
    await pickFromMenu(page, 'Delete');
    const sn = page.getByLabel('Gateway SN');
    await sn.fill(gateway.sn.toLowerCase());
    await sn.press('Enter');
    await page.getByText('The SN does not match the current gateway').waitFor();
    assert.equal(await button(page, 'Delete Gateway').isDisabled(), true);
    await sn.fill(gateway.sn);
    const before = server.requests.length;
    // The gateway must disappear from the list even if the list can't be reloaded.
    server.world.faults.fail = { path: '/gateways', status: 500, message: 'common.internal_error' };
    await button(page, 'Delete Gateway').click();
    await page.getByText('Gateway deleted').waitFor();

    await button(page, /^Warehouse south/).waitFor();
    assert.equal(await button(page, /^Warehouse west/).count(), 0);
    await visible(button(page, 'Back')).click();
    await page.waitForURL(/\/$/);
    const requests = server.requests.slice(before).filter((one) => one.includes(gateway.gateway_id));
    assert.deepEqual(requests, [`DELETE /gateways/${gateway.gateway_id}`]);
  }));

test('after deleting a gateway whose page was opened directly, Back does not return to that page', () =>
  withApp({ path: '/gateways/301' }, async ({ page, server }) => {
    const [gateway] = server.world.gateways;
    assert(gateway);
    await button(page, 'Detail').click();
    await visible(button(page, 'More')).click();
    await pickFromMenu(page, 'Delete');
    await page.getByLabel('Gateway SN').fill(gateway.sn);
    await button(page, 'Delete Gateway').click();
    await button(page, /^Warehouse south/).waitFor();
    await visible(button(page, 'Back')).click();
    await page.waitForURL(/\/$/);
  }));

test("filters a gateway's devices by status and name, and keeps those selected that the server refuses to unbind", () =>
  withApp({ path: '/gateways/302' }, async ({ page, server }) => {
    const row = (name: string) => visible(page.getByText(name, { exact: true }));
    const selected = page.getByRole('checkbox', { name: /Rack/, checked: true });
    await button(page, /^2\s*Alarm$/).click();
    await row('Quiet room north (6)').waitFor();
    assert.equal(await row('Rack A–14 (3)').count(), 0);
    await button(page, 'Filter devices').click();
    await button(page, 'Reset').click();
    await page.getByPlaceholder('Search devices').fill('rack');
    await row('Gate 12 timetable (2)').waitFor({ state: 'detached' });

    const refusedId = server.world.devices.find(({ name }) => name === 'Rack B–02 (3)')?.device_id ?? '';
    server.world.undeletable.add(refusedId);
    await row('Rack A–14 (3)').click({ delay: 700 });
    await row('Rack B–02 (3)').click();
    const unbind = async (count: number) => {
      await button(page, `Unbind (${count})`).click();
      await page.getByRole('dialog').getByRole('button', { name: 'Unbind', exact: true }).click();
    };
    await unbind(2);
    await page.getByText('Operation successful').waitFor();
    await page.getByText('Device status does not allow this operation').waitFor();
    await row('Rack A–14 (3)').waitFor({ state: 'detached' });
    assert.match(await selected.innerText(), /Rack B–02/);

    server.world.undeletable.clear();
    await unbind(1);
    await row('Rack B–02 (3)').waitFor({ state: 'detached' });
    await button(page, 'Exit Selection').waitFor({ state: 'detached' });
  }));

test('searching the devices of a gateway requests only one page, even if the user has loaded several pages', () => {
  const prepare = ({ devices }: World) => {
    for (const [index, device] of devices.entries()) {
      Object.assign(device, { gateway_id: '302', name: index ? `Door ${index}` : 'Gate' });
    }
  };
  return withApp({ path: '/gateways/302/devices', devices: 70, prepare }, async ({ page, server }) => {
    const row = (name: string) => visible(page.getByText(name, { exact: true }));
    await row('Gate').waitFor();
    await scrollUntil(page, () => row('Door 69').count());
    const before = server.requests.length;
    await page.getByPlaceholder('Search devices').fill('door');
    await row('Gate').waitFor({ state: 'detached' });
    await row('Door 1').click();
    await button(page, 'Select Template').waitFor();
    const searches = server.requests.slice(before).filter((one) => one.endsWith('/302/devices/search'));
    assert.equal(searches.length, 1);
  });
});

test('binds two devices to a gateway that has none', () =>
  withApp({ path: '/gateways/303' }, async ({ page, server }) => {
    for (const device of server.world.devices) {
      if (device.gateway_id === '303') Object.assign(device, { gateway_id: undefined });
    }
    await page.reload();
    await button(page, 'Bind').click();
    await page.getByPlaceholder('Search bindable devices').fill('tk527b');
    await page.getByRole('checkbox', { name: 'Bus bay 4 (7)' }).click();
    await page.getByRole('checkbox', { name: 'Quiet room north (2)' }).click();
    await button(page, 'Bind (2)').click();
    await page.getByText('Operation successful').waitFor();
    await visible(button(page, /Bus bay 4 \(7\)/)).waitFor();
    await visible(button(page, 'Back')).click();
    await button(page, /^Total number of devices\s*2$/).waitFor();
  }));
