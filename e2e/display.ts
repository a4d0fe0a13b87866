import type { DeviceResource } from '../src/domain/device/device-resource.ts';
import { type App, withApp } from './app.ts';

/** Opens the page of the first device in a certain state. */
export const withDisplay = (state: Partial<DeviceResource>, use: (app: App) => Promise<void>) =>
  withApp({ path: '/about', hasTouch: true }, async (app) => {
    const [apples] = app.server.world.devices as [DeviceResource];
    Object.assign(apples, state);
    await app.page.evaluate((path) => history.replaceState(null, '', path), `/devices/${apples.device_id}`);
    await app.page.reload();
    await use(app);
  });
