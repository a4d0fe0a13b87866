import type { Page } from 'playwright-core';

/** Delays requests to a URL until the returned function is called. */
export async function holdRequests(page: Page, url: string): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(url, async (route) => {
    await promise;
    // The app may have cancelled the request in the meantime.
    await route.continue().catch(() => undefined);
  });
  return resolve;
}
