import type { Page } from 'playwright-core';

/** Keeps the answers to some requests back until the returned function is called. */
export async function holdBack(page: Page, url: string): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(url, async (route) => {
    await promise;
    // The app may have given up waiting.
    await route.continue().catch(() => undefined);
  });
  return resolve;
}
