import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, button, pickFromMenu, withApp } from './app.ts';
import { holdRequests } from './hold-requests.ts';
import { signIn } from './sign-in.ts';

const serverButton = (page: Page, server: string) => page.getByRole('button', { name: `Server: ${server}` });

test('adds private servers unless they are unavailable, renames and deletes them, and signs in to one of them', () =>
  withApp({ signedOut: true }, async ({ page, server, restart }) => {
    const row = (name: RegExp) => page.getByRole('radio', { name });
    const add = async (url: string) => {
      await page.getByPlaceholder('Enter server address to add...').fill(url);
      await button(page, 'Add').click();
    };
    await serverButton(page, 'Europe').click();
    await row(/Europe \(Frankfurt\).*\dms/).waitFor();
    await row(/On-Premise/).click();
    assert.equal(await button(page, 'Confirm').isDisabled(), true);

    await page.getByPlaceholder('Enter server address to add...').fill('any.qel.test');
    await page.getByText('Invalid server address format').waitFor();
    assert.equal(await button(page, 'Add').isDisabled(), true);

    server.world.faults.drop = true;
    await add('http://any.qel.test/');
    await page.getByText('Unable to connect. Check the address and network.').waitFor();
    server.world.faults.drop = false;
    await add('http://any.qel.test/sick');
    await page.getByText('Server is temporarily unavailable. Try again later.').waitFor();
    await add('http://any.qel.test/slow');
    await row(/\/slow.*\d{4}ms/).waitFor();
    await add('http://any.qel.test/old');
    await page.getByText('Service status is unknown. You can continue.').waitFor();
    await row(/\/old.*Status unknown/).waitFor();
    await add('http://any.qel.test/');
    await row(/any\.qel\.test ?\d+ms/).waitFor();
    await add('http://ANY.qel.test');
    await page.getByText('This server address already exists').waitFor();

    await button(page, /^More/).last().click();
    await pickFromMenu(page, 'Rename');
    await page.getByLabel('Name', { exact: true }).fill('Workshop');
    await page.getByLabel('Name', { exact: true }).press('Enter');
    await button(page, /^More/).first().click();
    await pickFromMenu(page, 'Delete');
    await button(page, 'Delete').click();
    await row(/\/slow/).waitFor({ state: 'detached' });
    await button(page, 'Confirm').click();
    await page.getByText('Server switched successfully').waitFor();

    // The button shortens names to six characters.
    await serverButton(page, 'Worksh...').waitFor();
    await restart();
    await serverButton(page, 'Worksh...').waitFor();

    server.world.faults.drop = true;
    await signIn(page);
    await page.getByText('Unable to connect. Check the address and network.').waitFor();
    assert(!server.requests.includes('POST /login'));
    server.world.faults.drop = false;
    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

test('changing the server cancels the pending sign-in, and closing the server dialog keeps the current server', () =>
  withApp({ signedOut: true }, async ({ page }) => {
    const sentToChina: Record<string, string>[] = [];
    page.on('request', (request) => {
      if (request.url().startsWith('http://china.')) sentToChina.push(request.headers());
    });
    const choose = async (name: RegExp) => {
      await page.getByRole('radio', { name }).click();
      await button(page, 'Confirm').click();
    };
    const sendSignIn = await holdRequests(page, 'http://europe.qel.test/**/login');
    await page.clock.install();
    await signIn(page);
    await serverButton(page, 'Europe').click();
    await choose(/China/);
    await page.getByText('Server switched successfully').waitFor();
    sendSignIn();

    await serverButton(page, 'China').click();
    const sendHealthCheck = await holdRequests(page, 'http://europe.qel.test/**/health');
    await choose(/Europe/);
    await button(page, 'Cancel').click();
    const healthResponse = page.waitForResponse('http://europe.qel.test/**/health');
    sendHealthCheck();
    await healthResponse;
    await button(page, 'Confirm').waitFor({ state: 'detached' });
    await serverButton(page, 'China').waitFor();
    assert(sentToChina.every(({ authorization }) => !authorization));
    const count = sentToChina.length;
    await page.clock.fastForward(6000);
    await page.waitForTimeout(300);
    assert.equal(sentToChina.length, count, 'the closed dialog sends no health checks');

    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

/** Selects a saved server with an https URL. The stand-in server only supports http. */
async function selectHttpsServer({ page, restart }: App): Promise<void> {
  await page.evaluate(() => {
    const url = 'https://office.qel.test';
    const savedPrivateServers = [{ id: 'office', name: 'Office', url, createdAt: 1 }];
    const state = { type: 'private', url, privateNodeId: 'office', savedPrivateServers };
    localStorage.setItem('default/server-config', JSON.stringify({ state, version: 2 }));
  });
  await restart();
  await serverButton(page, 'Office').waitFor();
}

const readStoredServer = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('default/server-config') ?? '{}').state.url);

test('asks the user before sending a password over http to a server that was saved with https', () =>
  withApp({ signedOut: true }, async (app) => {
    const { page, server } = app;
    const question = page.getByText(/^This server no longer answers over https/);
    await selectHttpsServer(app);

    await signIn(page);
    await button(page, 'Cancel').click();
    await question.waitFor({ state: 'detached' });
    // Pressing Enter twice must open only one dialog.
    await page.getByPlaceholder(/Password/).evaluate((field) => {
      const press = () => field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
      press();
      press();
    });
    await question.waitFor();
    assert.equal(await question.count(), 1);
    await page.keyboard.press('Escape');
    await question.waitFor({ state: 'detached' });

    await serverButton(page, 'Office').click();
    await button(page, 'Confirm').click();
    await question.waitFor();
    await button(page, 'Close').last().click();
    await question.waitFor({ state: 'detached' });
    await button(page, 'Cancel').click();
    assert.equal(await readStoredServer(page), 'https://office.qel.test');
    assert(!server.requests.includes('POST /login'));

    await button(page, 'Login').click();
    await question.waitFor();
    await button(page, 'Confirm').click();
    await button(page, 'Profile').waitFor();
    assert.equal(await readStoredServer(page), 'http://office.qel.test');
  }));

test('asks the user before registering over http with a server that was saved with https', () =>
  withApp({ signedOut: true, path: '/register' }, async (app) => {
    const { page, server } = app;
    const question = page.getByText(/^This server no longer answers over https/);
    await selectHttpsServer(app);
    await page.getByRole('checkbox').click();
    const email = page.getByPlaceholder('Please input Email');
    await email.fill('eve@qel.example');
    // Presses Enter, because "Next" is disabled during the address check that starts when the field loses focus.
    await email.press('Enter');
    await question.waitFor();
    await button(page, 'Cancel').click();
    await question.waitFor({ state: 'detached' });
    assert(!server.requests.includes('POST /auth/check-email'));
    await email.press('Enter');
    await button(page, 'Confirm').click();
    await page.getByText('Verification code sent to eve@qel.example').waitFor();
  }));
