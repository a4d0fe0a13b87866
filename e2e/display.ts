import type { DeviceResource } from '../src/domain/device/device-resource.ts';
import { type App, withApp } from './app.ts';

/** Opens the page of the first device after applying `state` to its record on the server. */
export const withDisplay = (state: Partial<DeviceResource>, use: (app: App) => Promise<void>) =>
  withApp({ path: '/about', hasTouch: true }, async (app) => {
    const [apples] = app.server.world.devices as [DeviceResource];
    Object.assign(apples, state);
    // The page can't send pictures before it knows the resolution of the device.
    const product = app.page.waitForResponse('**/products/*');
    await app.page.goto(app.page.url().replace('/about', `/devices/${apples.device_id}`));
    await product;
    await use(app);
  });
