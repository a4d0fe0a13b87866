import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';
import { useEffect, useState } from 'react';
import { Logger } from '@/core/log/logger';
import { NetworkWatch } from './network-watch';

const log = Logger.extend('QueryLifecycle');

/** Returns how often the phone has come back online since the component was mounted. */
export function useReconnectVersion(): number {
  const [reconnectVersion, setReconnectVersion] = useState(0);

  useEffect(() => {
    const watch = new NetworkWatch();
    let isMounted = true;
    let hasReport = false;

    const subscription = addNetworkStateListener((state) => {
      if (watch.take(state, 'listener')) hasReport = true;
      setReconnectVersion(watch.reconnectVersion);
    });
    getNetworkStateAsync().then(
      // Outdated if the listener has already received a state.
      (state) => isMounted && !hasReport && watch.take(state, 'initial'),
      (error) => isMounted && log.warn('initial network state unavailable', error),
    );

    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, []);

  return reconnectVersion;
}
