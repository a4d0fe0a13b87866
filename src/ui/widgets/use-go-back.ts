import { useRouter } from 'expo-router';
import { backToTab } from './back-to-tab';

/** Leaves the screen; one that was opened without a history gives way to the first screen. */
export function useGoBack() {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : backToTab('/'));
}
