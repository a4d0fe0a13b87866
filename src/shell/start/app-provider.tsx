import { ActionSheetProvider } from '@expo/react-native-action-sheet';
import type { ReactNode } from 'react';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { useAppStore } from '@/core/stores/app-store';
import { LocaleProvider } from '@/i18n/locale-provider';
import { useMockDeeplink } from '@/mock/use-mock-deeplink';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { PortalProvider } from '@/ui/modal/portal-provider';
import { AppQueryClientProvider } from './app-query-client-provider';
import { initializeLanguage } from './initialize-language';
import { NavigationThemeProvider } from './navigation-theme-provider';

// Before the first render, so that no screen appears in the wrong language.
initializeLanguage();

export function AppProvider({ children }: { children: ReactNode }) {
  useMockDeeplink();
  const language = useAppStore((settings) => settings.language);
  const theme = useAppStore((settings) => settings.theme);
  return (
    <LocaleProvider language={language}>
      <ActionSheetProvider>
        <KeyboardProvider>
          <UIKitProvider mode={theme}>
            <NavigationThemeProvider>
              <PortalProvider>
                <AppQueryClientProvider>{children}</AppQueryClientProvider>
              </PortalProvider>
            </NavigationThemeProvider>
          </UIKitProvider>
        </KeyboardProvider>
      </ActionSheetProvider>
    </LocaleProvider>
  );
}
