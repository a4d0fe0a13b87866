import { router } from 'expo-router';

/** Until then the left pages are gone; one that still looks would ask the server for what was just deleted. */
export const PAGES_GONE_MS = 300;

/** Leaves every page that lies on the tabs. Going there any other way builds a second set of tabs on top. */
export function backToTab(tab: '/' | '/templates' | '/profile'): void {
  router.dismissTo(tab);
}
