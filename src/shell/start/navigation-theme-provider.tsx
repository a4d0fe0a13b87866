import { DarkTheme, DefaultTheme, type Theme, ThemeProvider } from 'expo-router';
import type { ReactNode } from 'react';
import { useAppStore } from '@/core/stores/app-store';
import type { Palette } from '@/ui/kit/palette';
import { themeColors, useThemeMode } from '@/ui/kit/theme';

const withPalette = (theme: Theme, palette: Palette): Theme => ({
  ...theme,
  colors: {
    primary: palette.primary[600],
    background: palette.gray[100],
    border: palette.gray[300],
    card: palette.background[500],
    text: palette.gray[900],
    notification: palette.info[600],
  },
});

const navigationThemes = {
  light: withPalette(DefaultTheme, themeColors.light),
  dark: withPalette(DarkTheme, themeColors.dark),
};

/** Without the app's colors, the navigators' default background would flash between two screens. */
export function NavigationThemeProvider({ children }: { children: ReactNode }) {
  const setting = useAppStore(({ theme }) => theme);
  const modeOnScreen = useThemeMode();
  const isDark = setting === 'dark' || (setting === 'system' && modeOnScreen === 'dark');
  return <ThemeProvider value={navigationThemes[isDark ? 'dark' : 'light']}>{children}</ThemeProvider>;
}
