import type { Palette } from '../kit/palette';
import { themeColors } from '../kit/theme';

export const themeTokens = themeColors;

/** Returns a color as theme.css writes it. */
export const hexToVarValue = (hex: string) => hex.toLowerCase();

/** Returns the variables that theme.css declares for a palette. */
export const generateCssVarsObject = (palette: Palette): Record<string, string> =>
  Object.fromEntries(
    Object.entries(palette).flatMap(([group, shades]) =>
      Object.entries(shades).map(([shade, hex]) => [`--color-${group}-${shade}`, hexToVarValue(hex)]),
    ),
  );

export const generateVarsConfig = ({ light, dark } = themeTokens) => ({
  light: generateCssVarsObject(light),
  dark: generateCssVarsObject(dark),
});

export const varsConfig = generateVarsConfig();

/** The tokens already have the form that code uses. */
export const generateJsColors = (tokens = themeTokens) => tokens;
