import type { Page } from 'playwright-core';

/**
 * Scrolls the list in the middle of the page until the condition is met, but at most 200 times. Scrolls by script,
 * because a busy browser renders no further rows while a mouse wheel is turning.
 */
export async function scrollUntil(page: Page, condition: () => Promise<unknown>): Promise<void> {
  for (let turn = 0; turn < 200 && !(await condition()); turn += 1) {
    await page.evaluate(() => {
      let part = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      for (; part; part = part.parentElement) part.scrollBy(0, 3000);
    });
    await page.waitForTimeout(50);
  }
}
