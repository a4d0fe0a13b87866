import { useRouter } from 'expo-router';

/** Leaves the screen; one that was opened without a history gives way to the first screen. */
export function useGoBack() {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.navigate('/'));
}
