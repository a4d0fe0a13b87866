import { applicationName, nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';
import { modelName, osVersion } from 'expo-device';
import { Platform } from 'react-native';
import { lookup } from '@/domain/lookup';
import { buildSettings } from '@/platform/build-settings';

export interface AppInfo {
  deviceModel: string;
  systemVersion: string;
  /** For example "Android 16". */
  platformVersion: string;
  /** Followed by the build number in parentheses, if there is one. */
  appVersion: string;
  appName: string;
}

const platformNames = { ios: 'iOS', android: 'Android', web: 'Web', macos: 'macOS', windows: 'Windows' };

const UNKNOWN = '-';

export function getAppInfo(): AppInfo {
  const { expoConfig } = Constants;
  // `osVersion` is an empty string in a browser.
  const systemVersion = osVersion || UNKNOWN;
  const version = expoConfig?.version ?? nativeApplicationVersion ?? UNKNOWN;
  const { appBuildNumber } = buildSettings;
  return {
    deviceModel: modelName ?? UNKNOWN,
    systemVersion,
    platformVersion: `${lookup(platformNames, Platform.OS) ?? Platform.OS} ${systemVersion}`,
    appVersion: appBuildNumber ? `${version}(${appBuildNumber})` : version,
    appName: expoConfig?.name ?? applicationName ?? UNKNOWN,
  };
}

export const buildUserAgent = ({ appVersion, deviceModel, platformVersion }: AppInfo): string =>
  `QEL/${appVersion} (${deviceModel}; ${platformVersion})`;
