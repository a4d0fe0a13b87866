import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, button, pickFromMenu, withApp } from './app.ts';
import { holdBack } from './hold-back.ts';
import { signIn } from './sign-in.ts';

/** Names the server in use. */
const badge = (page: Page, server: string) => page.getByRole('button', { name: `Server: ${server}` });

test('adds private servers that are fine, old, slow, sick or down, and signs in to one of them', () =>
  withApp({ signedOut: true }, async ({ page, server, restart }) => {
    const row = (name: RegExp) => page.getByRole('radio', { name });
    const add = async (url: string) => {
      await page.getByPlaceholder('Enter server address to add...').fill(url);
      await button(page, 'Add').click();
    };
    await badge(page, 'Europe').click();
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

    // A name of more than six characters is cut.
    await badge(page, 'Worksh...').waitFor();
    await restart();
    await badge(page, 'Worksh...').waitFor();

    server.world.faults.drop = true;
    await signIn(page);
    await page.getByText('Unable to connect. Check the address and network.').waitFor();
    assert(!server.requests.includes('POST /login'));
    server.world.faults.drop = false;
    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

test('another server ends the sign-in under way, and a sheet that is closed changes nothing', () =>
  withApp({ signedOut: true }, async ({ page }) => {
    const sentToChina: Record<string, string>[] = [];
    page.on('request', (request) => {
      if (request.url().startsWith('http://china.')) sentToChina.push(request.headers());
    });
    const choose = async (name: RegExp) => {
      await page.getByRole('radio', { name }).click();
      await button(page, 'Confirm').click();
    };
    const letEuropeSignIn = await holdBack(page, 'http://europe.qel.test/**/login');
    await page.clock.install();
    await signIn(page);
    await badge(page, 'Europe').click();
    await choose(/China/);
    await page.getByText('Server switched successfully').waitFor();
    letEuropeSignIn();

    await badge(page, 'China').click();
    const letEuropeAnswer = await holdBack(page, 'http://europe.qel.test/**/health');
    await choose(/Europe/);
    await button(page, 'Cancel').click();
    const europeAnswers = page.waitForResponse('http://europe.qel.test/**/health');
    letEuropeAnswer();
    await europeAnswers;
    await button(page, 'Confirm').waitFor({ state: 'detached' });
    await badge(page, 'China').waitFor();
    assert(sentToChina.every(({ authorization }) => !authorization));
    const count = sentToChina.length;
    await page.clock.fastForward(6000);
    await page.waitForTimeout(300);
    assert.equal(sentToChina.length, count, 'nobody looks at how the servers are');

    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

/** As after an earlier sign-in over https, which no address of the stand-in server answers to. */
async function chooseEncryptedServer({ page, restart }: App): Promise<void> {
  await page.evaluate(() => {
    const url = 'https://office.qel.test';
    const savedPrivateServers = [{ id: 'office', name: 'Office', url, createdAt: 1 }];
    const state = { type: 'private', url, privateNodeId: 'office', savedPrivateServers };
    localStorage.setItem('default/server-config', JSON.stringify({ state, version: 2 }));
  });
  await restart();
  await badge(page, 'Office').waitFor();
}

const readStoredServer = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('default/server-config') ?? '{}').state.url);

test('sends no password over http where https was saved, unless the user says yes', () =>
  withApp({ signedOut: true }, async (app) => {
    const { page, server } = app;
    const question = page.getByText(/^This server no longer answers over https/);
    await chooseEncryptedServer(app);

    await signIn(page);
    await button(page, 'Cancel').click();
    await question.waitFor({ state: 'detached' });
    // Two presses of the keyboard's key ask once.
    await page.getByPlaceholder(/Password/).evaluate((field) => {
      const press = () => field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
      press();
      press();
    });
    await question.waitFor();
    assert.equal(await question.count(), 1);
    await page.keyboard.press('Escape');
    await question.waitFor({ state: 'detached' });

    await badge(page, 'Office').click();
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

test('registers over http where https was saved, once the user says yes', () =>
  withApp({ signedOut: true, path: '/register' }, async (app) => {
    const { page, server } = app;
    const question = page.getByText(/^This server no longer answers over https/);
    await chooseEncryptedServer(app);
    await page.getByRole('checkbox').click();
    const email = page.getByPlaceholder('Please input Email');
    await email.fill('eve@qel.example');
    // "Next" takes no press while the address is checked, which begins by itself when the field is left.
    await email.press('Enter');
    await question.waitFor();
    await button(page, 'Cancel').click();
    await question.waitFor({ state: 'detached' });
    assert(!server.requests.includes('POST /auth/check-email'));
    await email.press('Enter');
    await button(page, 'Confirm').click();
    await page.getByText('Verification code sent to eve@qel.example').waitFor();
  }));
