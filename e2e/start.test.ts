import assert from 'node:assert/strict';
import { test } from 'node:test';
import { button, pickFromMenu, withApp } from './app.ts';

test('speaks Chinese on a Chinese phone, and keeps language, theme and haptics as they are set then', () =>
  withApp({ locale: 'zh-CN' }, async ({ page, restart }) => {
    await button(page, '我的').click();
    await button(page, /^语言/).click();
    await pickFromMenu(page, 'English');
    await button(page, /^Theme/).click();
    await pickFromMenu(page, 'Dark');
    await page.getByRole('switch', { name: 'Haptic Feedback' }).click();

    await restart();
    await button(page, 'Profile').click();
    await button(page, /^Language.*English/).waitFor();
    await button(page, /^Theme.*Dark/).waitFor();
    assert.equal(await page.getByRole('switch', { name: 'Haptic Feedback' }).isChecked(), false);
    assert.match((await page.locator('html').getAttribute('class')) ?? '', /\bdark\b/);
  }));

test('speaks English on a phone in any other language', () =>
  withApp({ locale: 'fr-FR', signedOut: true }, async ({ page }) => {
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  }));

test('shows no list of its screens to somebody who has not signed in', () =>
  withApp({ path: '/_sitemap', signedOut: true }, async ({ page }) => {
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  }));

test('runs no more of the app before the first screen than that needs', () =>
  withApp({ signedOut: true }, async ({ page, restart }) => {
    await page.coverage.startJSCoverage({ resetOnNavigation: false });
    await restart();
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    const scripts = await page.coverage.stopJSCoverage();
    // A bundle defines each module with a function, "__d(function…", that runs when the module is first used.
    const modules = scripts.flatMap(({ source = '', functions }) =>
      functions
        .map(({ ranges }) => ranges[0])
        .filter((range) => source.startsWith('__d(', range && range.startOffset - 4)),
    );
    const used = modules.filter((range) => range?.count);
    assert(modules.length > 1000);
    assert(used.length < modules.length / 2, `${used.length} of ${modules.length} modules`);
  }));
