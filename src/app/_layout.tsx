import '../global.css';
import '@/shell/start/start-app';

export { RootLayout as default } from '@/shell/start/root-layout';

/** Adds the tabs below a screen that was opened by a link, so that the user can go back to them. */
export const unstable_settings = { anchor: '(tabs)' };
