import type { NetworkState } from 'expo-network';
import { isDeepEqual } from '@/core/helpers/is-deep-equal';
import { Logger } from '@/core/log/logger';

interface NetworkSnapshot extends NetworkState {
  isOnline: boolean;
}

const log = Logger.extend('QueryLifecycle');

const isKnown = (value?: boolean | null) => value !== undefined && value !== null;

/** Counts how often the phone comes back online. */
export class NetworkWatch {
  reconnectVersion = 0;
  private snapshot?: NetworkSnapshot;

  /** Returns false when the state doesn't say whether the phone is online. */
  take({ type, isConnected, isInternetReachable }: NetworkState, source: 'listener' | 'initial'): boolean {
    if (!isKnown(isConnected) && !isKnown(isInternetReachable)) {
      log.debug('network state unavailable', { source, type });
      return false;
    }
    const isOnline = isConnected === true && isInternetReachable !== false;
    const previous = this.snapshot;
    const current = { type, isConnected, isInternetReachable, isOnline };
    this.snapshot = current;

    const reconnected = previous?.isOnline === false && isOnline;
    if (reconnected) this.reconnectVersion += 1;
    const { reconnectVersion } = this;
    if (!previous) {
      log.debug('network state initialized', { source, ...current });
    } else if (!isDeepEqual(previous, current)) {
      log.info('network state changed', { source, previous, current, reconnected, reconnectVersion });
    }
    return true;
  }
}
