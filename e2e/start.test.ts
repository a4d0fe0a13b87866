import assert from 'node:assert/strict';
import { test } from 'node:test';
import { button, pickFromMenu, withApp } from './app.ts';

test('starts in Chinese on a Chinese phone, and keeps changes of language, theme and haptics after a restart', () =>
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

test('starts in English on a phone with an unsupported language', () =>
  withApp({ locale: 'fr-FR', signedOut: true }, async ({ page }) => {
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  }));

test('shows the sign-in page instead of the router’s sitemap', () =>
  withApp({ path: '/_sitemap', signedOut: true }, async ({ page }) => {
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  }));

test('runs fewer than half of the modules before the first screen', () =>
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
