import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type App, withApp } from './app.ts';
import { signIn } from './sign-in.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const email = (page: Page) => page.getByPlaceholder('Please input Email');
const password = (page: Page) => page.getByPlaceholder('Please input Password');
/** A toast that came up since the last one of the same words was seen. */
const toast = (page: Page, text: string) => page.getByText(text).last();
const signIns = ({ server }: App) => server.requests.filter((one) => one === 'POST /login').length;

test('signs in, with a few mistakes on the way, and finds the e-mail again after signing out', () =>
  withApp({}, async (app) => {
    const { page } = app;
    await email(page).fill('demo@qel');
    await password(page).fill('paper');
    await button(page, 'Login').click();
    await page.getByText('Please read and agree first').waitFor();
    await page.getByRole('checkbox').click();
    await page.getByText('Please read and agree first').waitFor({ state: 'detached' });

    await password(page).press('Enter');
    await page.getByText('Invalid email format').waitFor();
    assert.equal(signIns(app), 0);

    await email(page).fill('demo@qel.example');
    await email(page).press('Enter');
    await page.getByText('Password is incorrect').waitFor();
    await password(page).fill('paper-and-ink');
    await button(page, 'Login').click();
    await button(page, 'Profile').click();
    await page.getByText('Ada Lindqvist').waitFor();

    await button(page, 'Logout').click();
    await button(page, 'Cancel').click();
    await button(page, 'Logout').click();
    await button(page, 'Confirm').click();
    await password(page).waitFor();
    assert.equal(await email(page).inputValue(), 'demo@qel.example');
    assert.equal(await password(page).inputValue(), '');
    assert.equal(await page.getByRole('checkbox').isChecked(), true);

    await app.restart();
    await password(page).waitFor();
  }));

test('adds private servers that are fine, old, slow, sick or silent, and signs in to one of them', () =>
  withApp({}, async (app) => {
    const { page, server } = app;
    const row = (name: RegExp) => page.getByRole('radio', { name });
    const add = async (url: string) => {
      await page.getByPlaceholder('Enter server address to add...').fill(url);
      await button(page, 'Add').click();
    };
    await button(page, 'Europe').click();
    await row(/Europe \(Frankfurt\).*\dms/).waitFor();
    await row(/On-Premise/).click();
    assert.equal(await button(page, 'Confirm').isDisabled(), true);

    await page.getByPlaceholder('Enter server address to add...').fill('any.qel.test');
    await page.getByText('Invalid server address format').waitFor();
    assert.equal(await button(page, 'Add').isDisabled(), true);

    await add('http://any.qel.test/silent');
    await toast(page, 'Unable to connect. Check the address and network.').waitFor();
    await add('http://any.qel.test/sick');
    await toast(page, 'Server is temporarily unavailable. Try again later.').waitFor();
    await add('http://any.qel.test/slow');
    await row(/\/slow.*\d{4}ms/).waitFor();
    await add('http://any.qel.test/old');
    await toast(page, 'Service status is unknown. You can continue.').waitFor();
    await row(/\/old.*Status unknown/).waitFor();
    await add('http://any.qel.test/');
    await row(/any\.qel\.test ?\d+ms/).waitFor();
    await add('http://ANY.qel.test');
    await toast(page, 'This server address already exists').waitFor();

    await button(page, /^More/).last().click();
    await page.getByText('Rename').click();
    await page.getByLabel('Name', { exact: true }).fill('Workshop');
    await page.getByLabel('Name', { exact: true }).press('Enter');
    await button(page, /^More/).first().click();
    await page.getByText('Delete', { exact: true }).click();
    await button(page, 'Delete').click();
    await row(/\/slow/).waitFor({ state: 'detached' });
    await button(page, 'Confirm').click();
    await page.getByText('Server switched successfully').waitFor();

    // A name of more than six characters is cut.
    await button(page, 'Worksh...').waitFor();
    await app.restart();
    await button(page, 'Worksh...').waitFor();

    server.world.faults.drop = true;
    await signIn(page);
    await toast(page, 'Unable to connect. Check the address and network.').waitFor();
    assert.equal(signIns(app), 0);
    server.world.faults.drop = false;
    await button(page, 'Login').click();
    await button(page, 'Profile').waitFor();
  }));

test('speaks the phone’s language, and keeps language, theme and haptics as they were set', () =>
  withApp({ locale: 'zh-CN' }, async ({ page, restart }) => {
    await signIn(page);
    await button(page, '我的').click();
    await button(page, /^语言/).click();
    await page.getByText('English', { exact: true }).click();
    await button(page, /^Theme/).click();
    await page.getByText('Dark', { exact: true }).click();
    await page.getByRole('switch', { name: 'Haptic Feedback' }).click();

    await restart();
    await button(page, 'Profile').click();
    await button(page, /^Language.*English/).waitFor();
    await button(page, /^Theme.*Dark/).waitFor();
    assert.equal(await page.getByRole('switch', { name: 'Haptic Feedback' }).isChecked(), false);
    assert.match((await page.locator('html').getAttribute('class')) ?? '', /\bdark\b/);
  }));
