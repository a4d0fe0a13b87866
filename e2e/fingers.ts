import type { Page } from 'playwright-core';

type Point = readonly [x: number, y: number];

const STEPS = 8;

/** Moves fingers over the glass, each from one point to another, and lifts them. */
export async function drag(page: Page, ...fingers: { from: Point; to: Point }[]): Promise<void> {
  const glass = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', share: number) =>
    glass.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: fingers.map(({ from, to }, id) => ({
        id,
        x: from[0] + (to[0] - from[0]) * share,
        y: from[1] + (to[1] - from[1]) * share,
      })),
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= STEPS; step += 1) await touch('touchMove', step / STEPS);
  // Held still for a moment, so that nothing glides on.
  await page.waitForTimeout(100);
  await touch('touchMove', 1);
  await glass.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
