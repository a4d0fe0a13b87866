import { useRouter } from 'expo-router';
import { backToTab } from './back-to-tab';

/** Goes back, or to the first screen when there is no history. */
export function useGoBack() {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : backToTab('/'));
}
