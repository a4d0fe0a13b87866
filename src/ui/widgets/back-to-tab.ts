import { router } from 'expo-router';

/** Leaves every page that lies on the tabs. Going there any other way builds a second set of tabs on top. */
export function backToTab(tab: '/' | '/templates' | '/profile'): void {
  router.dismissTo(tab);
}
