import { type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { type QelServer, startQelServer } from '../dev/server/server.ts';
import { Radio } from './radio.ts';
import { serveSite } from './site.ts';

const { QEL_SITE = 'dist', QEL_CHROMIUM = 'chromium' } = process.env;

export interface App {
  page: Page;
  server: QelServer;
  /** Bluetooth, with devices nearby. */
  radio: Radio;
  /** Loads the app anew, as after a restart: what it stored is still there. */
  restart: () => Promise<void>;
}

export interface AppOptions extends BrowserContextOptions {
  /** How many devices the account has. */
  devices?: number;
  /** Another path than the start page. */
  path?: string;
}

/**
 * Opens the built app on a phone-sized screen with a stand-in server of its own, which the browser knows as
 * any host ending in ".qel.test", and closes all of it afterwards.
 */
export async function withApp(options: AppOptions, use: (app: App) => Promise<void>): Promise<void> {
  const { devices, path = '/', ...context } = options;
  const server = await startQelServer({ devices });
  const site = await serveSite(QEL_SITE);
  const browser = await chromium.launch({
    executablePath: QEL_CHROMIUM,
    args: [`--host-resolver-rules=MAP *.qel.test 127.0.0.1:${server.port}`],
  });
  try {
    const view = await browser.newContext({
      viewport: { width: 390, height: 844 },
      locale: 'en-US',
      ...context,
    });
    const page = await view.newPage();
    page.setDefaultTimeout(15_000);
    const open = async () => {
      await page.goto(site.url + path);
    };
    await open();
    await use({ page, server, radio: new Radio(page), restart: open });
  } finally {
    await browser.close();
    site.close();
    await server.close();
  }
}

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
