import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { button, withApp } from './app.ts';
import { signIn } from './sign-in.ts';

const email = (page: Page) => page.getByPlaceholder('Please input Email');
const password = (page: Page) => page.getByPlaceholder('Please input Password');

/** Keeps messages from disappearing by themselves after 5 s. */
const keepMessages = (page: Page) =>
  page.evaluate(() => {
    const { setTimeout } = globalThis;
    const wait = (work: () => void, ms?: number) => (ms === 5000 ? 0 : setTimeout(work, ms));
    Object.assign(globalThis, { setTimeout: wait });
  });

test('signs in after an invalid email address and a wrong password, and remembers the address after signing out', () =>
  withApp({ signedOut: true }, async ({ page, server, restart }) => {
    await email(page).fill('demo@qel');
    await password(page).fill('paper');
    await button(page, 'Login').click();
    await page.getByText('Please read and agree first').waitFor();
    await page.getByRole('checkbox').click();
    await page.getByText('Please read and agree first').waitFor({ state: 'detached' });

    await password(page).press('Enter');
    await page.getByText('Invalid email format').waitFor();
    assert(!server.requests.includes('POST /login'));

    await keepMessages(page);
    await email(page).fill('demo@qel.example');
    await email(page).press('Enter');
    await page.getByText('Password is incorrect').waitFor();
    await password(page).fill('paper-and-ink');
    await button(page, 'Login').click();
    await page.getByText('Password is incorrect').waitFor({ state: 'detached' });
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

    await restart();
    await password(page).waitFor();
  }));

test('signs in even if the browser blocks cookies', () =>
  withApp({ signedOut: true }, async ({ page, restart }) => {
    await page.addInitScript(() => {
      const refuse = () => {
        throw new DOMException('Access is denied for this document.', 'SecurityError');
      };
      for (const name of ['localStorage', 'sessionStorage'])
        Object.defineProperty(window, name, { get: refuse });
    });
    await restart();
    await signIn(page);
    await button(page, 'Profile').waitFor();
  }));

test('with very large text, a button is as high as its label', () =>
  withApp({ signedOut: true }, async ({ page }) => {
    const login = button(page, 'Login');
    await login.waitFor();
    await page.addStyleTag({
      content: 'button * { font-size: 50px !important; line-height: 70px !important; }',
    });
    const heightOf = async (part: Locator) => (await part.boundingBox())?.height ?? 0;
    assert((await heightOf(login)) >= (await heightOf(login.getByText('Login'))));
  }));
