import type { Translate } from '@/i18n/translation';

/** Message to show while the phone's Bluetooth can't be used. */
export interface BleStateContent {
  title: string;
  description: string;
  buttonText: string | null;
  showImage: boolean;
  /** Asset from `require`. */
  image?: number;
  /** True when the user can change the state in the phone's settings. */
  hasAction: boolean;
}

interface ContentKeys {
  title: string;
  buttonText: string | null;
  hasAction?: boolean;
}

const SETTINGS_BUTTON = { buttonText: 'ble.permissions.goToSettings', hasAction: true };
const CONFIRM_BUTTON = { buttonText: 'common.buttons.confirm' };

/** The key of the description is the key of the title with the suffix "Desc". */
const CONTENT_KEYS = new Map<string | null, ContentKeys>([
  ['off', { title: 'ble.status.poweredOff', ...SETTINGS_BUTTON }],
  ['unauthorized', { title: 'ble.status.unauthorized', ...SETTINGS_BUTTON }],
  ['unsupported', { title: 'ble.status.unsupported', ...CONFIRM_BUTTON }],
  ['resetting', { title: 'ble.status.abnormal', ...CONFIRM_BUTTON }],
  ['unknown', { title: 'ble.status.unknown', ...CONFIRM_BUTTON }],
  [null, { title: 'ble.status.initializing', buttonText: null }],
]);

/** Returns null for states without a message, such as "on". */
export function resolveBleStateContent(state: string | null, t: Translate): BleStateContent | null {
  const keys = CONTENT_KEYS.get(state);
  if (!keys) return null;
  const { title, buttonText, hasAction = false } = keys;
  return {
    title: t(title),
    description: t(`${title}Desc`),
    buttonText: buttonText && t(buttonText),
    // The image shows the switch in the phone's settings.
    showImage: hasAction,
    ...(hasAction && { image: require('../../../assets/images/enable-ble.png') }),
    hasAction,
  };
}
