import type { QueryClient } from '@tanstack/react-query';
import type { AuthService } from '@/core/auth/auth-service';
import type { TokenManager } from '@/core/auth/token-manager';
import { Logger } from '@/core/log/logger';
import { useDevicesStore } from '@/core/stores/devices-store';
import { BleManager } from '@/device-ops/wiring';

export type AuthSessionStatus = 'restoring' | 'authenticated' | 'anonymous' | 'signingOut';

/** Why a session ended, as the log tells it. */
export type SignOutReason = 'manual' | 'credentialsChanged' | 'accountDeleted' | 'authExpired';

interface AuthSessionServices {
  authService: Pick<AuthService, 'isAuthenticated' | 'logout'>;
  tokenManager: Pick<TokenManager, 'getUserId' | 'subscribeUserIdChange'>;
  queryClient: Pick<QueryClient, 'cancelQueries' | 'clear'>;
}

const log = Logger.extend('AuthSession');

/** Knows whether a user is signed in, and leaves nothing of theirs behind when they are no longer. */
export class AuthSession {
  private status: AuthSessionStatus = 'restoring';
  private signOutInFlight?: Promise<void>;
  private readonly listeners = new Set<() => void>();

  constructor(private readonly services: AuthSessionServices) {}

  /** Restores the session and follows the stored credentials until the returned function is called. */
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
    // Somebody may have signed in while the store was read.
    if (this.status === 'restoring') this.setStatus(isAuthenticated ? 'authenticated' : 'anonymous');
  };

  /** Whoever asks while a sign-out runs waits for that one. Rejects when the credentials couldn't be deleted. */
  readonly logout = (reason: SignOutReason = 'manual'): Promise<void> =>
    this.signOut(reason, () => this.services.authService.logout());

  private signOut(reason: SignOutReason, clearCredentials?: () => Promise<void>): Promise<void> {
    if (this.signOutInFlight) return this.signOutInFlight;
    if (this.status === 'anonymous') return Promise.resolve();
    this.setStatus('signingOut');
    const signOut = this.stopRequests(clearCredentials).finally(() => {
      // A new user's session is not this sign-out's to end.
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
   * Gives the token manager nothing to wait for: when it clears the credentials for a sign-out, that sign-out
   * waits for it in turn.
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
    this.services.queryClient.clear();
    useDevicesStore.getState().resetDevices();
    // A display that this phone holds on to can't be found by another one.
    BleManager.disconnectOthers().catch((error) => log.warn('failed to disconnect devices', error));
  }

  private setStatus(status: AuthSessionStatus): void {
    if (status === this.status) return;
    this.status = status;
    for (const listener of this.listeners) listener();
  }
}
