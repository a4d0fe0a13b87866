import type { Page } from 'playwright-core';

/**
 * Scrolls the list in the middle of the page until `isThere` says so, or for some 200 screens. By script, since a busy
 * browser leaves further rows undrawn for as long as a wheel turns.
 */
export async function scrollUntil(page: Page, isThere: () => Promise<unknown>): Promise<void> {
  for (let turn = 0; turn < 200 && !(await isThere()); turn += 1) {
    await page.evaluate(() => {
      let part = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      for (; part; part = part.parentElement) part.scrollBy(0, 3000);
    });
    await page.waitForTimeout(50);
  }
}
