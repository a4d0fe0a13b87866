import type { Page } from 'playwright-core';

type Point = readonly [x: number, y: number];

const STEPS = 8;

/** Simulates a gesture in which each finger moves from one point to another. */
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
  for (let step = 1; step < STEPS; step += 1) await touch('touchMove', step / STEPS);
  // Pauses before the last movement, so that the gesture ends without momentum. A pause after it would have no effect:
  // the app would still know the speed of that movement.
  await page.waitForTimeout(100);
  await touch('touchMove', 1);
  await glass.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
