import type { Page } from 'playwright-core';
import { button, inSight } from './app.ts';

export async function typePassword(page: Page, password: string): Promise<void> {
  await inSight(page.locator('input[type=password]')).fill(password);
}

/** Selects a network from the list. Open and saved networks need no password. */
export async function join(page: Page, name: string, password?: string): Promise<void> {
  await inSight(page.getByRole('button', { name: new RegExp(`^${name},`) })).click();
  if (password === undefined) return;
  await typePassword(page, password);
  await button(page, 'Confirm').click();
}
