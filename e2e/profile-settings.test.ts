import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, button, visible, withApp } from './app.ts';
import { holdRequests } from './hold-requests.ts';

/** Opens the page with a remembered email address, as after signing in on this phone. */
const withSettings = (use: (app: App) => Promise<void>) =>
  withApp({ path: '/profile-settings' }, async (app) => {
    await button(app.page, /^Email/).waitFor();
    await app.page.evaluate(() => {
      const settings = { state: { rememberedEmail: 'someone@qel.example' }, version: 0 };
      localStorage.setItem('default/app-settings', JSON.stringify(settings));
    });
    await app.restart();
    await use(app);
  });

const email = (page: Page) => visible(page.getByPlaceholder('Please input Email'));
const password = (page: Page) => visible(page.getByPlaceholder('Please input Password'));

test('changes the email address and the password, and requires a new sign-in after each change', () =>
  withSettings(async ({ page, server }) => {
    await button(page, /^Email/).click();
    await password(page).fill('wrong');
    await button(page, 'Next').click();
    await page.getByText('Password is incorrect').first().waitFor();
    await password(page).fill('paper-and-ink');
    await password(page).press('Enter');
    const newEmail = page.getByPlaceholder('Please input New Email');
    await newEmail.fill('demo@qel.example');
    await newEmail.press('Enter');
    await page.getByText('Email same').waitFor();
    await newEmail.fill('ada@qel.example');
    const letServerSendCode = await holdRequests(page, '**/change-email/request');
    await newEmail.press('Enter');
    await newEmail.press('Enter');
    letServerSendCode();
    await page.getByText('Verification code sent to ada@qel.example').waitFor();
    const codeRequests = server.requests.filter((one) => one.endsWith('/change-email/request'));
    assert.equal(codeRequests.length, 2, 'one that was refused, one for the double press');
    await page.getByLabel('Verification Code').fill(server.world.codes.codeFor('ada@qel.example'));
    await button(page, 'Next').click();
    await page.getByText('Email changed successfully').waitFor();

    assert.equal(await email(page).inputValue(), '');
    await email(page).fill('ada@qel.example');
    await password(page).fill('paper-and-ink');
    await page.getByRole('checkbox').click();
    await button(page, 'Login').click();
    await button(page, 'Profile').click();
    await button(page, 'User Settings').click();
    await button(page, 'Change Password').click();
    await page.getByLabel('Old Password').fill('paper');
    await page.getByLabel('New Password').fill('harbour27');
    server.world.faults.drop = true;
    await button(page, 'Save').click();
    await page.getByText(/Unable to connect|Network error/).waitFor();
    server.world.faults.drop = false;
    await button(page, 'Save').click();
    await page.getByText('Password is incorrect').first().waitFor();
    await page.getByLabel('Old Password').fill('paper-and-ink');
    server.world.faults.fail = { path: '/password', status: 403, message: 'user.login_locked', times: 1 };
    await button(page, 'Save').click();
    await page.getByText('Login locked, please try again later').waitFor();
    await page.getByLabel('New Password').press('Enter');
    await page.getByText('Password changed successfully').waitFor();

    assert.equal(await email(page).inputValue(), 'ada@qel.example');
    await password(page).fill('harbour27');
    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

test('saving a username after the session has ended opens the sign-in page without an error message', () =>
  withSettings(async ({ page, server }) => {
    await button(page, /^Username/).click();
    await page.getByPlaceholder('Please input Username').fill('Ada L.');
    server.world.sessions.revoke();
    await button(page, 'Save').click();
    await password(page).waitFor();
    assert.equal(await page.getByText('Update failed').count(), 0);
  }));

test('an email change or account deletion can be retried after the account failed to load', () =>
  withSettings(async ({ page, server }) => {
    const { faults } = server.world;
    faults.fail = { path: '/users/41', status: 503, message: 'No power' };
    await page.reload();
    await button(page, /^Email\s*-/).click();
    await password(page).fill('paper-and-ink');
    await button(page, 'Next').click();
    const failure = visible(page.getByText('No power'));
    await failure.last().waitFor();
    faults.fail = null;
    await button(page, 'Next').click();
    await page.getByPlaceholder('Please input New Email').waitFor();

    faults.fail = { path: '/users/41', status: 503, message: 'No power' };
    await page.goto(page.url().replace('change-email', 'profile-settings'));
    await button(page, 'Delete Account').click();
    await button(page, 'Delete').click();
    await page.getByLabel('Password', { exact: true }).fill('paper-and-ink');
    await button(page, 'Confirm').click();
    await page.getByRole('dialog').getByText('No power').waitFor();
    faults.fail = null;
    await button(page, 'Confirm').click();
    await page.getByText('Account deleted').waitFor();
  }));

test('changes the username, and deletes the account only after the correct password was entered', () =>
  withSettings(async ({ page, server }) => {
    await button(page, /^Username/).click();
    const name = page.getByPlaceholder('Please input Username');
    await name.fill('A');
    await page.getByText('Username must be 2-20 characters').waitFor();
    await name.fill('Ada L.');
    await button(page, 'Save').click();
    await page.getByText('Updated successfully').waitFor();
    await button(page, /^Username.*Ada L\./).waitFor();

    await button(page, 'Delete Account').click();
    await button(page, 'Delete').click();
    const current = page.getByLabel('Password', { exact: true });
    await current.fill('wrong');
    await current.press('Enter');
    await page.getByText('Password is incorrect').first().waitFor();

    // The user closes the dialog while the server is checking the password.
    const letServerAnswer = await holdRequests(page, '**/verify-credentials');
    await current.fill('paper-and-ink');
    await button(page, 'Confirm').click();
    await button(page, 'Close').click();
    const answer = page.waitForResponse('**/verify-credentials');
    letServerAnswer();
    await answer;
    await button(page, 'Delete Account').click();
    await button(page, 'Delete').click();
    assert.equal(server.requests.includes('DELETE /users/41'), false);

    const letServerDelete = await holdRequests(page, '**/users/41');
    await current.fill('paper-and-ink');
    const deletion = page.waitForRequest((request) => request.method() === 'DELETE');
    await button(page, 'Confirm').click();
    await deletion;
    // The dialog can't be closed while the account is being deleted.
    await button(page, 'Close').click();
    await page.keyboard.press('Escape');
    await current.waitFor();
    letServerDelete();
    await page.getByText('Account deleted').waitFor();
    assert.equal(await email(page).inputValue(), '');
    assert.equal(server.world.users.length, 0);
  }));

test('the pages of the account scroll to their last button in a low window', async () => {
  const pages = [
    ['/profile-settings', 'Delete Account'],
    ['/edit-avatar', 'Upload'],
  ] as const;
  for (const [path, name] of pages) {
    await withApp({ path, viewport: { width: 640, height: 270 } }, async ({ page }) => {
      const last = await button(page, name).elementHandle();
      await page.mouse.move(320, 135);
      await page.mouse.wheel(0, 500);
      await page.waitForFunction(
        (shown) => shown && shown.getBoundingClientRect().bottom <= innerHeight,
        last,
      );
    });
  }
});
