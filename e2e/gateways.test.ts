import assert from 'node:assert/strict';
import { test } from 'node:test';
import { button, inSight, withApp } from './app.ts';

test('renames a gateway, deletes it by its serial number and asks for it no more', () =>
  withApp({ path: '/gateway' }, async ({ page, server }) => {
    const [gateway] = server.world.gateways;
    assert(gateway);
    await button(page, /^Warehouse north/).click();
    await inSight(button(page, /^9\s*Online$/)).waitFor();
    await button(page, 'Detail').click();
    await button(page, /^Gateway name/).click();
    await page.getByLabel('Gateway name', { exact: true }).fill(' Warehouse west ');
    await button(page, 'Save').click();
    await page.getByText('Updated successfully').waitFor();
    assert.equal(gateway.name, 'Warehouse west');

    await inSight(button(page, 'More')).click();
    await page.getByText('Delete', { exact: true }).click();
    const sn = page.getByLabel('Gateway SN');
    await sn.fill(gateway.sn.toLowerCase());
    await sn.press('Enter');
    await page.getByText('The SN does not match the current gateway').waitFor();
    assert.equal(await button(page, 'Delete Gateway').isDisabled(), true);
    await sn.fill(gateway.sn);
    const before = server.requests.length;
    await button(page, 'Delete Gateway').click();
    await page.getByText('Gateway deleted').waitFor();

    await button(page, /^Warehouse south/).waitFor();
    assert.equal(await button(page, /^Warehouse west/).count(), 0);
    await inSight(button(page, 'Back')).click();
    await page.waitForURL(/\/$/);
    const requests = server.requests.slice(before).filter((one) => one.includes(gateway.gateway_id));
    assert.deepEqual(requests, [`DELETE /gateways/${gateway.gateway_id}`]);
  }));
