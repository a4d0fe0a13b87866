import type { Page } from 'playwright-core';
import { button, visible } from './app.ts';

/** Browsers would fill in the password of the account if the field didn't say that it is for another one. */
export async function typePassword(page: Page, password: string): Promise<void> {
  await visible(page.locator('input[type=password][autocomplete=new-password]')).fill(password);
}

/** Open and saved networks need no password. */
export async function selectNetwork(page: Page, name: string, password?: string): Promise<void> {
  await visible(page.getByRole('button', { name: new RegExp(`^${name},`) })).click();
  if (password === undefined) return;
  await typePassword(page, password);
  await button(page, 'Confirm').click();
}
