import { useUniwind } from 'uniwind';
import { type ColorPath, darkColors, lightColors, type Palette } from './palette';

export type ThemeMode = 'light' | 'dark';

export const themeColors: Record<ThemeMode, Palette> = { light: lightColors, dark: darkColors };

export const getColors = (mode: ThemeMode) => themeColors[mode];

/** The active theme. The setting "system" is resolved to light or dark. */
export const useThemeMode = (): ThemeMode => (useUniwind().theme === 'dark' ? 'dark' : 'light');

export const useThemeColors = () => getColors(useThemeMode());

/** Returns a color of the active theme, with the opacity `alpha` (0 to 1) if given. */
export function useColor(path: ColorPath, alpha?: number) {
  const color = colorAt(useThemeColors(), path);
  return alpha === undefined ? color : hexToRgba(color, alpha);
}

export const useColorWithAlpha = (path: ColorPath, alpha: number) => useColor(path, alpha);

function colorAt(palette: Palette, path: ColorPath) {
  const [group, shade] = path.split('.') as [keyof Palette, string];
  return (palette[group] as Record<string, string>)[shade] ?? 'transparent';
}

export function hexToRgb(hex: string) {
  const value = Number.parseInt(hex.slice(1), 16);
  return { r: value >> 16, g: (value >> 8) & 0xff, b: value & 0xff };
}

export function hexToRgba(hex: string, alpha: number) {
  const { r, g, b } = hexToRgb(hex);
  return `rgba(${r}, ${g}, ${b}, ${alpha})`;
}
