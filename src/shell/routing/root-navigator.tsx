import { Stack, usePathname, useRootNavigationState, useSegments } from 'expo-router';
import { DoublePressGuard } from '@/ui/widgets/double-press-guard';
import { useAuthSession } from '../session/use-auth-session';
import { AuthRedirect } from './auth-redirect';
import { resolveAuthRoute } from './resolve-auth-route';

/** Expo Router also adds all routes that have no `Stack.Screen` here. */
export function RootNavigator() {
  const [firstSegment] = useSegments();
  const pathname = usePathname();
  const navigationState = useRootNavigationState();
  const { status } = useAuthSession();
  const gate = resolveAuthRoute(status, firstSegment);
  return (
    <>
      {/* Otherwise a double press on a back button would also close the page below. */}
      <DoublePressGuard step={firstSegment === '(tabs)' ? firstSegment : pathname}>
        <Stack screenOptions={{ headerShown: false }}>
          <Stack.Screen name="(tabs)" />
          <Stack.Screen name="(auth)" options={{ gestureEnabled: false }} />
          <Stack.Screen name="+not-found" />
        </Stack>
      </DoublePressGuard>
      {navigationState?.key && gate.type === 'redirect' && <AuthRedirect key={gate.href} href={gate.href} />}
    </>
  );
}
