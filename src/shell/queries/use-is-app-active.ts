import { focusManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { Logger } from '@/core/log/logger';

const log = Logger.extend('QueryLifecycle');

const isActive = (status?: string | null) => status !== 'background' && status !== 'inactive';

/** Returns whether the app is in the foreground, and also updates the focus state of React Query. */
export function useIsAppActive(): boolean {
  const [isAppActive, setIsAppActive] = useState(() => isActive(AppState.currentState));

  useEffect(() => {
    let lastStatus = AppState.currentState;
    const follow = (status?: string | null) => {
      setIsAppActive(isActive(status));
      focusManager.setFocused(isActive(status));
    };
    follow(lastStatus);
    log.debug('app state initialized', { status: lastStatus, isAppActive: isActive(lastStatus) });

    const subscription = AppState.addEventListener('change', (status) => {
      if (status !== lastStatus) {
        const previousStatus = lastStatus;
        log.info('app state changed', { previousStatus, status, isAppActive: isActive(status) });
        lastStatus = status;
      }
      follow(status);
    });
    return () => subscription.remove();
  }, []);

  return isAppActive;
}
