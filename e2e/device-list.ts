import type { Page } from 'playwright-core';
import type { DeviceResource } from '../src/domain/device/device-resource.ts';
import { type App, type AppOptions, withApp } from './app.ts';

/** Someone looks at the devices tab with a finger over the glass. */
export const withDevices = (options: AppOptions, use: (app: App) => Promise<void>) =>
  withApp({ hasTouch: true, ...options }, use);

/** A row, the first of that name. */
export const device = (page: Page, name: string) => page.getByRole('button', { name }).first();

export const search = (page: Page) => page.getByRole('searchbox', { name: 'Device Name' });

/** "Produce, Gala apples" and "Meeting room 3B". */
export const firstDevices = ({ world }: App['server']) => world.devices as [DeviceResource, DeviceResource];

export async function pullDown(page: Page): Promise<void> {
  // The browser lets go of a page that is too busy to answer its finger.
  await page.evaluate(() =>
    new Promise<unknown>((rest) => requestIdleCallback(rest, { timeout: 3000 })).then(() => 0),
  );
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', y: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
  await touch('touchStart', 250);
  for (let y = 280; y <= 450; y += 30) await touch('touchMove', y);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
