import Constants from 'expo-constants';
import type settings from '../../settings.json';

/** Build-time settings (see .env.example). A setting without a value is an empty string. */
type BuildSettings = Readonly<Record<keyof typeof settings, string>>;

export const buildSettings = (Constants.expoConfig?.extra ?? {}) as BuildSettings;
