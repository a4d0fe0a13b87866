import { useEffect } from 'react';
import { useExtendedLogger } from '@/core/log/use-extended-logger';
import { crashReporter } from '../crash/crash-reporter';
import { tokenManager } from '../services/services';

/** Adds the stored user id to crash reports at the start. The token manager reports later changes. */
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
