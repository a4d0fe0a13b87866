import { sleep } from '../timing/sleep';

export interface NotificationOptions {
  title?: string;
  content?: string;
  type?: string;
  position?: 'top' | 'bottom';
  autoHide?: boolean;
  /** How long the message is visible, in ms. */
  duration?: number;
  /** Time from showing the message until `show` resolves, in ms. */
  delay?: number;
  topOffset?: number;
  bottomOffset?: number;
}

interface ToastFacility {
  show: (toast: {
    type: string;
    text1?: string;
    text2?: string;
    position: 'top' | 'bottom';
    autoHide: boolean;
    visibilityTime: number;
    topOffset: number;
    bottomOffset: number;
  }) => void | Promise<void>;
  hide: () => void;
}

let toasts: ToastFacility | undefined;

/** Registered by the UI. Messages before that are dropped. */
export function setToastFacility(facility: ToastFacility): void {
  toasts = facility;
}

/** Toasts for code outside React components. Components call `useToast` instead. */
export const Notification = {
  async show({
    title,
    content,
    type = 'info',
    position = 'top',
    autoHide = false,
    duration = 3000,
    delay = 300,
    topOffset = 60,
    bottomOffset = 60,
  }: NotificationOptions): Promise<void> {
    await toasts?.show({
      type,
      text1: title,
      text2: content,
      position,
      autoHide,
      visibilityTime: duration,
      topOffset,
      bottomOffset,
    });
    await sleep(delay);
  },

  hide(ms?: number): void {
    if (ms) setTimeout(() => toasts?.hide(), ms);
    else toasts?.hide();
  },
};
