import { useEffect } from 'react';
import { setGlobalErrorHandler } from '@/core/http/global-error-handler';
import { useToast } from '@/ui/feedback/use-toast';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { baseErrorHandler } from '../services/services';

/** From here on, a failed request that nobody else deals with is shown once, or ends the session. */
export function ErrorHandlerSetup() {
  const toast = useToast();
  const onShowError = useStableCallback((message: string) => toast.error(message));

  useEffect(() => {
    setGlobalErrorHandler((error, { showErrorMessage = true, skipHandled = true } = {}) =>
      baseErrorHandler(error, { onShowError, showErrorMessage, skipHandled }),
    );
  }, [onShowError]);
  return null;
}
