import type { Page } from 'playwright-core';

/** Signs in to the stand-in server as its one user. */
export async function signIn(page: Page): Promise<void> {
  await page.getByPlaceholder(/Email|邮箱/).fill('demo@qel.example');
  await page.getByPlaceholder(/Password|密码/).fill('paper-and-ink');
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: /^(Login|登录)$/ }).click();
}
