import type { QueryClient } from '@tanstack/react-query';
import type { AuthService } from '@/core/auth/auth-service';
import type { TokenManager } from '@/core/auth/token-manager';
import { Logger } from '@/core/log/logger';
import { useDevicesStore } from '@/core/stores/devices-store';
import { BleManager } from '@/device-ops/wiring';

export type AuthSessionStatus = 'restoring' | 'authenticated' | 'anonymous' | 'signingOut';

/** Only used for the log. */
export type SignOutReason = 'manual' | 'credentialsChanged' | 'accountDeleted' | 'authExpired';

interface AuthSessionServices {
  authService: Pick<AuthService, 'isAuthenticated' | 'logout'>;
  tokenManager: Pick<TokenManager, 'getUserId' | 'subscribeUserIdChange'>;
  queryClient: Pick<QueryClient, 'cancelQueries' | 'clear'>;
}

const log = Logger.extend('AuthSession');

let sessionNumber = 0;

/** Changes when a session starts or ends, so that a response from an earlier session can be recognized. */
export const getSessionNumber = (): number => sessionNumber;

/** Tracks whether a user is signed in, and removes the user's data when the session ends. */
export class AuthSession {
  private status: AuthSessionStatus = 'restoring';
  private signOutInFlight?: Promise<void>;
  private readonly listeners = new Set<() => void>();

  constructor(private readonly services: AuthSessionServices) {}

  /** Restores the session and follows changes of the credentials. Returns a function that stops following them. */
  start(): () => void {
    const unsubscribe = this.services.tokenManager.subscribeUserIdChange(this.followUser);
    void this.checkAuth();
    return unsubscribe;
  }

  readonly getStatus = (): AuthSessionStatus => this.status;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly getUserId = (): Promise<string | null> => this.services.tokenManager.getUserId();

  readonly checkAuth = async (): Promise<void> => {
    this.setStatus('restoring');
    let isAuthenticated = false;
    try {
      isAuthenticated = await this.services.authService.isAuthenticated();
    } catch (error) {
      log.warn('failed to restore auth session', error);
    }
    // A user may have signed in while the storage was read.
    if (this.status === 'restoring') this.setStatus(isAuthenticated ? 'authenticated' : 'anonymous');
  };

  /** Parallel calls share one sign-out. Rejects when the credentials can't be deleted. */
  readonly logout = (reason: SignOutReason = 'manual'): Promise<void> =>
    this.signOut(reason, () => this.services.authService.logout());

  private signOut(reason: SignOutReason, clearCredentials?: () => Promise<void>): Promise<void> {
    if (this.signOutInFlight) return this.signOutInFlight;
    if (this.status === 'anonymous') return Promise.resolve();
    this.setStatus('signingOut');
    const signOut = this.stopRequests(clearCredentials).finally(() => {
      // Don't end a session that has started in the meantime.
      if (this.signOutInFlight !== signOut) return;
      this.signOutInFlight = undefined;
      this.dropUserData();
      log.info('auth session ended', { reason });
      this.setStatus('anonymous');
    });
    this.signOutInFlight = signOut;
    return signOut;
  }

  private async stopRequests(clearCredentials?: () => Promise<void>): Promise<void> {
    await this.services.queryClient.cancelQueries();
    await clearCredentials?.();
  }

  /**
   * Must not return the promise of the sign-out, which waits for the token manager to clear the credentials: the token
   * manager awaits its listeners, so both would wait forever.
   */
  private readonly followUser = (userId: string | null): void => {
    if (userId) {
      this.signOutInFlight = undefined;
      this.dropUserData();
      this.setStatus('authenticated');
      return;
    }
    this.signOut('authExpired').catch((error) => {
      log.warn('failed to handle external auth expiration', error);
    });
  };

  private dropUserData(): void {
    sessionNumber += 1;
    this.services.queryClient.clear();
    useDevicesStore.getState().resetDevices();
    // Other phones can't find a display while it is connected to this one.
    BleManager.disconnectOthers().catch((error) => log.warn('failed to disconnect devices', error));
  }

  private setStatus(status: AuthSessionStatus): void {
    if (status === this.status) return;
    this.status = status;
    for (const listener of this.listeners) listener();
  }
}
