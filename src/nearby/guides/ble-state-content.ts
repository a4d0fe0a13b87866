import type { Translate } from '@/i18n/translation';

/** What a screen shows in place of its own content while Bluetooth cannot be used. */
export interface BleStateContent {
  title: string;
  description: string;
  buttonText: string | null;
  showImage: boolean;
  /** A packaged picture. */
  image?: number;
  /** Whether the button leads to the phone's Bluetooth settings; otherwise it only confirms. */
  hasAction: boolean;
}

interface ContentKeys {
  title: string;
  buttonText: string | null;
  hasAction?: boolean;
}

const SETTINGS_BUTTON = { buttonText: 'ble.permissions.goToSettings', hasAction: true };
const CONFIRM_BUTTON = { buttonText: 'common.buttons.confirm' };

/** The description's key is the title's with "Desc" at its end. */
const CONTENT_KEYS = new Map<string | null, ContentKeys>([
  ['off', { title: 'ble.status.poweredOff', ...SETTINGS_BUTTON }],
  ['unauthorized', { title: 'ble.status.unauthorized', ...SETTINGS_BUTTON }],
  ['unsupported', { title: 'ble.status.unsupported', ...CONFIRM_BUTTON }],
  ['resetting', { title: 'ble.status.abnormal', ...CONFIRM_BUTTON }],
  ['unknown', { title: 'ble.status.unknown', ...CONFIRM_BUTTON }],
  [null, { title: 'ble.status.initializing', buttonText: null }],
]);

/** Null while there is nothing to tell. */
export function resolveBleStateContent(state: string | null, t: Translate): BleStateContent | null {
  const keys = CONTENT_KEYS.get(state);
  if (!keys) return null;
  const { title, buttonText, hasAction = false } = keys;
  return {
    title: t(title),
    description: t(`${title}Desc`),
    buttonText: buttonText && t(buttonText),
    // Only where the user can do something about it is there something to picture.
    showImage: hasAction,
    ...(hasAction && { image: require('../../../assets/images/enable-ble.png') }),
    hasAction,
  };
}
