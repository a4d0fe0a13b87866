import { useEffect } from 'react';
import { useExtendedLogger } from '@/core/log/use-extended-logger';
import { crashReporter } from '../crash/crash-reporter';
import { tokenManager } from '../services/services';

/** Tells crash reports whose app it is, from the first moment on. Later changes come from the token manager. */
export function useCrashUser(): void {
  const log = useExtendedLogger('RootLayout');
  useEffect(() => {
    let isMounted = true;
    tokenManager.warmUpAuthStorageForMigration().then(
      (userId) => isMounted && crashReporter.setUserContext(userId),
      (error) => log.warn('Failed to warm up auth storage for migration', error),
    );
    return () => {
      isMounted = false;
    };
  }, [log]);
}
