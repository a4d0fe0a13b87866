import '../global.css';

export { RootLayout as default } from '@/shell/start/root-layout';

/** Whatever screen a link opens, the tabs lie under it. */
export const unstable_settings = { anchor: '(tabs)' };
