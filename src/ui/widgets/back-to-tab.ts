import { router } from 'expo-router';

/**
 * Time until the closed pages have unmounted. A page that is still mounted would request a record that was just
 * deleted.
 */
export const PAGE_UNMOUNT_MS = 300;

/** Closes all pages above the tabs. Any other navigation would add a second set of tabs on top. */
export function backToTab(tab: '/' | '/templates' | '/profile'): void {
  router.dismissTo(tab);
}
