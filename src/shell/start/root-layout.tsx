import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Box } from '@/ui/kit/box';
import { SystemBars } from '@/ui/widgets/system-bars';
import { MAX_PAGE_WIDTH } from '@/ui/widgets/use-page-width';
import { RootNavigator } from '../routing/root-navigator';
import { useRouteChangeLog } from '../routing/use-route-change-log';
import { AnimatedSplashScreen } from './animated-splash-screen';
import { AppProvider } from './app-provider';
import { useCrashUser } from './use-crash-user';

export function RootLayout() {
  useCrashUser();
  useRouteChangeLog();
  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill}>
      <AnimatedSplashScreen>
        <AppProvider>
          <Box className="flex-1 items-center bg-base-bg">
            <Box className="w-full flex-1" style={{ maxWidth: MAX_PAGE_WIDTH }}>
              <RootNavigator />
            </Box>
          </Box>
          <SystemBars style="auto" />
        </AppProvider>
      </AnimatedSplashScreen>
    </GestureHandlerRootView>
  );
}
