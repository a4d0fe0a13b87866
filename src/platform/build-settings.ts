import Constants from 'expo-constants';
import type settings from '../../settings.json';

/** What the build was given from outside (see .env.example). A setting that was not given is an empty text. */
type BuildSettings = Readonly<Record<keyof typeof settings, string>>;

export const buildSettings = (Constants.expoConfig?.extra ?? {}) as BuildSettings;
