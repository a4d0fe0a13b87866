import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { DEMO_USER } from '../dev/server/world.ts';

import { type App, appears, button, readDownload, visible, withApp } from './app.ts';
import { selectNetwork } from './networks.ts';
import { getNearbyDevice, nearbyRow } from './radio.ts';
import { signIn } from './sign-in.ts';

/** The default of the build setting `defaultDevicePassword`. */
const DEVICE_PASSWORD = '807190';

const tapSixTimes = (target: Locator) => target.click({ clickCount: 6 });
const see = (page: Page, text: string | RegExp) => visible(page.getByText(text)).first().waitFor();

async function exportLog(page: Page): Promise<string> {
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    button(page, /^Share Log File/).click(),
  ]);
  assert.match(download.suggestedFilename(), /^logs_[\d-]+-crash-context\.log$/);
  return readDownload(download);
}

/** Returns a list that receives every token from the server's responses. */
function collectTokens(page: Page): string[] {
  const tokens: string[] = [];
  page.on('response', async (response) => {
    const body = await response.text().catch(() => '');
    for (const [, token = ''] of body.matchAll(/token":\s*"([^"]+)"/g)) tokens.push(token);
  });
  return tokens;
}

/** Returns the secret as plain text and in the encodings of URLs, headers and logged bytes. */
function getEncodings(secret: string): string[] {
  const bytes = Buffer.from(secret);
  // The last Base64 character depends on the bytes after the secret.
  const base64 = bytes.toString('base64').replace(/.=*$/, '');
  return [secret, encodeURIComponent(secret), bytes.toString('hex'), [...bytes].join(), base64];
}

/** Performs operations whose requests and errors contain secrets. Returns the secrets, except for the tokens. */
async function enterSecrets({ page, server }: App): Promise<string[]> {
  const add = async (name: string) => {
    await visible(button(page, 'Add')).click();
    await nearbyRow(page, name).click();
    await visible(button(page, 'Next')).click();
  };
  // The app refreshes tokens five minutes before they expire.
  server.world.sessions.accessLifetimeS = 301;
  server.world.faults.drop = true;
  await Promise.all([appears(page, 'Network error'), signIn(page)]);
  server.world.faults.drop = false;
  await button(page, 'Login').click();

  await add(getNearbyDevice('gateway').bleName);
  await visible(button(page, 'Next')).click();
  await see(page, 'Added successfully');
  await button(page, 'Done').click();
  await visible(button(page, 'Back')).click();

  await add('Meeting room 1');
  await selectNetwork(page, 'Depot-Floor', 'pallet-42');
  await see(page, 'Added successfully');
  await button(page, 'Done').click();
  await visible(button(page, 'Back')).click();

  await button(page, 'Profile').click();
  await button(page, 'User Settings').click();
  await button(page, /^Email/).click();
  await visible(page.getByPlaceholder('Please input Password')).fill(DEMO_USER.password);
  await button(page, 'Next').click();
  await page.getByPlaceholder('Please input New Email').fill('ada@qel.example');
  await page.getByPlaceholder('Please input New Email').press('Enter');
  await see(page, /^Verification code sent/);
  const code = server.world.codes.codeFor('ada@qel.example');
  await page.getByLabel('Verification Code').fill(code);
  await Promise.all([appears(page, 'Email changed successfully'), button(page, 'Next').click()]);
  return [DEMO_USER.password, code, 'pallet-42', DEVICE_PASSWORD];
}

test('the exported log contains debug messages, but no passwords, tokens or verification codes', () =>
  withApp({ signedOut: true, haste: 20 }, async (app) => {
    const { page } = app;
    const tokens = collectTokens(page);
    const openDiagnostics = () => tapSixTimes(visible(page.getByRole('img', { name: 'Qel' })));
    await openDiagnostics();
    await Promise.all([
      appears(page, 'Developer mode enabled'),
      tapSixTimes(page.getByRole('heading', { name: 'Qel' })),
    ]);
    await button(page, /^Log Level.*Debug/).waitFor();
    await visible(button(page, 'Back')).click();

    const secrets = await enterSecrets(app);
    await openDiagnostics();
    // A timestamp in milliseconds may contain the verification code by chance.
    const log = (await exportLog(page)).replace(/\b1\d{12}\b/g, '');
    for (const trace of ['app info', 'HttpClient | DEBUG', 'write tsl info', 'write gateway success']) {
      assert(log.includes(trace), `The log has no "${trace}"`);
    }
    assert(tokens.length >= 7, `${tokens.length} tokens`);
    const found = [...secrets, ...tokens].filter((secret) =>
      getEncodings(secret).some((text) => log.includes(text)),
    );
    assert.deepEqual(found, []);
  }));
