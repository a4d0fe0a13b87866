import assert from 'node:assert/strict';
import { test } from 'node:test';
import { button, inSight } from './app.ts';
import { device, pullDown, search, withDevices } from './device-list.ts';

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

    await page.context().setOffline(true);
    await button(page, 'Templates').click();
    await button(page, 'Retry').waitFor();
    await button(page, 'Profile').click();
    await page.getByText('-', { exact: true }).first().waitFor();
    await page.context().setOffline(false);
    await page.getByText('Ada Lindqvist').waitFor();

    await page.context().setOffline(true);
    await button(page, /^Event Center/).click();
    await inSight(button(page, 'Retry')).waitFor();
    await page.context().setOffline(false);
    await button(page, /Low Battery/)
      .first()
      .waitFor();
    await inSight(button(page, 'Back')).click();
    await button(page, 'Templates').click();
    await button(page, 'Breakfast buffet').first().waitFor();
  }));

test('a session that has ended on the server leads back to the sign-in screen, without a complaint', () =>
  withDevices({}, async ({ page, server }) => {
    await device(page, 'Meeting room 3B').waitFor();
    server.world.sessions.revoke();
    await pullDown(page);
    await page.getByPlaceholder(/Password/).waitFor();
    assert.equal(await page.getByText(/invalid|expired|failed/i).count(), 0);
  }));
