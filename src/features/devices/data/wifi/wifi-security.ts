import type { Translate } from '@/i18n/translation';

/** The index of each security mode is the code that devices use for it. */
const MANUAL_SECURITY_VALUES = [
  'open',
  'wpa',
  'wpa2',
  'wep',
  'wpaEnterprise',
  'wpa2Enterprise',
  'wpaWpa2',
  'wpa3',
  'wpa3Transition',
  'wpa3Enterprise',
  'wpa3EnterpriseTransition',
] as const;

export type ManualWifiSecurity = (typeof MANUAL_SECURITY_VALUES)[number];

export const OPEN_SECURITY_MODE = 0;
const UNKNOWN = 255;
const DEFAULT_MANUAL_SECURITY: ManualWifiSecurity = 'wpa2';

export const MANUAL_WIFI_SECURITY_OPTIONS = MANUAL_SECURITY_VALUES.map((value, securityMode) => ({
  labelKey: `device.add.manual.securityMode.${value}` as const,
  value,
  securityMode,
}));

/** Also returns false when the device could not determine the security mode. */
export const isWiFiPasswordRequired = ({ security_mode }: { security_mode: number }): boolean =>
  security_mode !== OPEN_SECURITY_MODE && security_mode !== UNKNOWN;

export function formatWifiSecurityMode(translate: Translate, mode: number): string {
  if (mode === UNKNOWN) return translate('device.add.manual.securityMode.unknown');
  const option = MANUAL_WIFI_SECURITY_OPTIONS[mode];
  return option
    ? translate(option.labelKey)
    : translate('device.add.manual.securityMode.unknownWithMode', { mode });
}

export const resolveManualSecurityMode = (mode?: number): ManualWifiSecurity =>
  MANUAL_SECURITY_VALUES[mode ?? UNKNOWN] ?? DEFAULT_MANUAL_SECURITY;

export const resolveSecurityModeCode = (value: ManualWifiSecurity): number => {
  const mode = MANUAL_SECURITY_VALUES.indexOf(value);
  return mode < 0 ? MANUAL_SECURITY_VALUES.indexOf(DEFAULT_MANUAL_SECURITY) : mode;
};

export const isOpenManualSecurityMode = (value: ManualWifiSecurity): boolean => value === 'open';
