import { useEffect } from 'react';
import { setToastFacility } from '@/core/helpers/notification';
import type { ToastAction } from '@/ui/feedback/toast-card';
import { useToast } from '@/ui/feedback/use-toast';

/** The longest delay that a timer supports, for toasts that stay until `hide` is called. */
const NO_AUTO_HIDE_MS = 2 ** 31 - 1;

/** Lets code outside React components show toasts. */
export function NotificationSetup() {
  const toast = useToast();
  useEffect(() => {
    let shown: string | undefined;
    setToastFacility({
      show: ({ type, text1, text2, position, autoHide, visibilityTime }) => {
        shown = toast.show({
          action: type as ToastAction,
          title: text1,
          description: text2,
          placement: position,
          duration: autoHide ? visibilityTime : NO_AUTO_HIDE_MS,
        });
      },
      hide: () => toast.hide(shown),
    });
  }, [toast]);
  return null;
}
