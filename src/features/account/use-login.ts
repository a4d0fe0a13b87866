import { useRef, useState } from 'react';
import type { LoginCredentials } from '@/core/auth/auth-service';
import { serverConfigService } from '@/core/server/server-config-service';
import { isServerVerificationUsable } from '@/core/server/server-verification';
import { watchServerChoice } from '@/core/server/watch-server-choice';
import { useAppStore } from '@/core/stores/app-store';
import { useTranslation } from '@/i18n/use-translation';
import { useHttpErrorHandler } from '@/shell/queries/use-http-error-handler';
import { authService } from '@/shell/services/services';
import { useToast } from '@/ui/feedback/use-toast';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { verifyCurrentPrivateServer } from './server/private-servers';
import { getServerTroubleKey } from './server/server-trouble';

/** Signs a user in with the chosen server. The sign-in gate moves on by itself afterwards. */
export function useLogin() {
  const [isLoading, setIsLoading] = useState(false);
  const { t } = useTranslation();
  const toast = useToast();
  const { handleError } = useHttpErrorHandler();
  const failureToast = useRef<string>(undefined);
  const showFailure = (message: string) => {
    failureToast.current = toast.error(message);
  };

  const signIn = async (credentials: LoginCredentials, signal: AbortSignal): Promise<boolean> => {
    const verification = await verifyCurrentPrivateServer();
    if (signal.aborted) return false;
    if (verification && !isServerVerificationUsable(verification)) {
      showFailure(t(getServerTroubleKey(verification)));
      return false;
    }
    const result = await authService.login(credentials, signal);
    if (signal.aborted) return false;
    if (!result.success) throw result.error;
    useAppStore.getState().setRememberedEmail(credentials.email);
    return true;
  };

  /** Never rejects: a failure is shown, and gives false. Another server ends it without a word. */
  const login = useStableCallback(async (credentials: LoginCredentials): Promise<boolean> => {
    setIsLoading(true);
    toast.hide(failureToast.current);
    const { signal, stop } = watchServerChoice(serverConfigService.getStore());
    const otherServer = new Promise<false>((resolve) => {
      signal.addEventListener('abort', () => resolve(false));
    });
    try {
      return await Promise.race([signIn(credentials, signal), otherServer]);
    } catch (error) {
      handleError(error, { onShowError: showFailure });
      return false;
    } finally {
      stop();
      setIsLoading(false);
    }
  });

  return { isLoading, login };
}
