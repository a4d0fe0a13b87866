import { useEffect } from 'react';
import { setToastFacility } from '@/core/helpers/notification';
import type { ToastAction } from '@/ui/feedback/toast-card';
import { useToast } from '@/ui/feedback/use-toast';

/** As long as a timer can be set for: until somebody hides it. */
const FOR_GOOD_MS = 2 ** 31 - 1;

/** Code outside the screens speaks through the same toasts as they do. */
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
          duration: autoHide ? visibilityTime : FOR_GOOD_MS,
        });
      },
      hide: () => toast.hide(shown),
    });
  }, [toast]);
  return null;
}
