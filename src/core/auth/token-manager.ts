import { Logger } from '../log/logger';
import { type AuthStorage, StoredCredentials, type Tokens } from './stored-credentials';
import { isTemporaryRefreshFailure, requestNewTokens, type TokenRefreshRequest } from './token-refresh';

/** Called with the user id after a sign-in, and with null after the credentials were cleared. */
export type UserIdListener = (userId: string | null) => unknown;

/** Credentials are only cleared if these values still match. Undefined isn't compared; null means "no token". */
export interface AuthClearExpectation {
  expectedAccessToken?: string | null;
  expectedGeneration?: number;
}

export interface TokenManagerOptions {
  storage: AuthStorage;
  refreshFn: TokenRefreshRequest;
  onAuthExpired?: () => void;
  onUserIdChange?: UserIdListener;
  now?: () => number;
}

const log = Logger.extend('TokenManager');

/**
 * Provides the access token, refreshes it before it expires, and changes the stored credentials.
 *
 * Saving and clearing tokens are queued. Each change increments `authGeneration`, so that a refresh or a rejected
 * request that started earlier can be recognized as stale.
 */
export class TokenManager extends StoredCredentials {
  private readonly refreshFn: TokenRefreshRequest;
  private readonly onAuthExpired?: () => void;
  private readonly userIdChangeListeners = new Set<UserIdListener>();
  private authGeneration = 0;
  private authMutationQueue: Promise<unknown> = Promise.resolve();
  private refreshInFlight?: { generation: number; outcome: Promise<string | null> };

  constructor({ storage, refreshFn, onAuthExpired, onUserIdChange, now = Date.now }: TokenManagerOptions) {
    super(storage, now);
    this.refreshFn = refreshFn;
    this.onAuthExpired = onAuthExpired;
    if (onUserIdChange) this.userIdChangeListeners.add(onUserIdChange);
  }

  getAuthGeneration(): number {
    return this.authGeneration;
  }

  /**
   * Resolves with the access token, refreshed first if it is about to expire, or with null when none is valid.
   * Rejects when the token has expired and the refresh failed temporarily, e.g. without a network.
   */
  async ensureValidToken(): Promise<string | null> {
    const generation = this.authGeneration;
    const accessToken = await this.getAccessToken();
    if (!accessToken) return null;
    const isExpiringSoon = await this.isTokenExpiringSoon();

    // While a refresh is being saved, the reads above may return the old token with the new expiry time.
    const running = this.refreshInFlight;
    if (running?.generation === this.authGeneration) return running.outcome;
    if (generation !== this.authGeneration) return this.ensureValidToken();

    if (!isExpiringSoon) return accessToken;
    log.debug('token expiring soon, refreshing...');
    return this.joinRefresh();
  }

  /** Refreshes the token even if it is not about to expire. Resolves with null instead of rejecting. */
  async refreshToken(): Promise<string | null> {
    try {
      return await this.joinRefresh();
    } catch (error) {
      log.error('token refresh failed:', error);
      return null;
    }
  }

  /** Parallel calls share one refresh. */
  private joinRefresh(): Promise<string | null> {
    if (this.refreshInFlight) {
      log.debug('token refresh in progress, waiting...');
      return this.refreshInFlight.outcome;
    }
    const generation = this.authGeneration;
    const outcome = this.runRefresh(generation).finally(() => {
      this.refreshInFlight = undefined;
    });
    this.refreshInFlight = { generation, outcome };
    return outcome;
  }

  private async runRefresh(generation: number): Promise<string | null> {
    const refreshToken = await this.getRefreshToken();
    if (!refreshToken) {
      log.debug('no refresh token available');
      return null;
    }
    const isExpired = await this.isRefreshTokenExpired();
    if (generation !== this.authGeneration) {
      log.debug('auth session changed before token refresh started');
      return null;
    }
    if (isExpired) {
      log.warn('refresh token expired, triggering auth expired callback');
      await this.expireAuthSession(generation);
      return null;
    }
    log.debug('starting token refresh');
    try {
      return await this.renewTokens(refreshToken, generation);
    } catch (error) {
      return this.handleRefreshFailure(error, generation);
    }
  }

  private async renewTokens(refreshToken: string, generation: number): Promise<string | null> {
    const reply = await requestNewTokens(this.refreshFn, refreshToken);
    const isSaved = await this.saveRefreshedTokens(
      reply.access_token,
      reply.refresh_token,
      reply.expires_in,
      reply.refresh_expires_in,
      generation,
    );
    if (!isSaved) {
      log.debug('discarded stale token refresh result');
      return null;
    }
    log.info('token refreshed successfully');
    return reply.access_token;
  }

  private async handleRefreshFailure(error: unknown, generation: number): Promise<string | null> {
    if (generation !== this.authGeneration) {
      log.debug('ignored stale token refresh failure');
      return null;
    }
    log.error('token refresh failed:', error);
    if (!isTemporaryRefreshFailure(error)) {
      await this.expireAuthSession(generation);
      return null;
    }
    // Don't sign the user out after a temporary failure, such as being offline.
    const [accessToken, expiresAt] = await Promise.all([this.getAccessToken(), this.getExpiresAt()]);
    if (generation !== this.authGeneration) return null;
    // Don't return an expired token: the server would respond with 401, which ends the session.
    if (this.isPast(expiresAt)) throw error;
    return accessToken;
  }

  /** For a sign-in. Unlike `saveRefreshedTokens`, always replaces the stored tokens. */
  saveTokens(...tokens: Tokens): Promise<void> {
    return this.enqueueAuthMutation(async () => {
      await this.persistTokens(tokens);
      this.authGeneration += 1;
    });
  }

  /** Resolves with false and saves nothing when the credentials have changed since `expectedGeneration`. */
  saveRefreshedTokens(...args: [...Tokens, expectedGeneration: number]): Promise<boolean> {
    const [accessToken, refreshToken, expiresIn, refreshExpiresIn, expectedGeneration] = args;
    return this.enqueueAuthMutation(async () => {
      if (expectedGeneration !== this.authGeneration) return false;
      await this.persistTokens([accessToken, refreshToken, expiresIn, refreshExpiresIn]);
      this.authGeneration += 1;
      return true;
    });
  }

  async saveUserId(userId: string): Promise<void> {
    await this.writeUserId(userId);
    await this.notifyUserIdChange(userId);
  }

  /** Ends the session. Resolves with false and changes nothing when the credentials differ from the expected ones. */
  clearTokens(expectation: AuthClearExpectation = {}): Promise<boolean> {
    return this.enqueueAuthMutation(async () => {
      if (await this.isStaleClear(expectation)) return false;
      this.authGeneration += 1;
      try {
        await this.deleteAll();
      } finally {
        // Notify even when an item can't be deleted, since the session is over.
        await this.notifyUserIdChange(null);
      }
      return true;
    });
  }

  private async isStaleClear(expectation: AuthClearExpectation): Promise<boolean> {
    const { expectedAccessToken, expectedGeneration } = expectation;
    const accessTokenChanged =
      expectedAccessToken !== undefined &&
      (expectedAccessToken || null) !== ((await this.getAccessToken()) || null);
    const currentGeneration = this.authGeneration;
    const generationChanged = expectedGeneration !== undefined && expectedGeneration !== currentGeneration;
    if (!accessTokenChanged && !generationChanged) return false;
    log.debug('ignored stale auth clear request', {
      expectedGeneration,
      currentGeneration,
      accessTokenChanged,
    });
    return true;
  }

  private enqueueAuthMutation<Result>(step: () => Promise<Result>): Promise<Result> {
    const outcome = this.authMutationQueue.then(step);
    this.authMutationQueue = outcome.catch(() => undefined);
    return outcome;
  }

  private async expireAuthSession(expectedGeneration: number): Promise<void> {
    try {
      if (!(await this.clearTokens({ expectedGeneration }))) return;
    } catch (error) {
      log.error('failed to clear expired auth session', error);
    }
    this.onAuthExpired?.();
  }

  subscribeUserIdChange(listener: UserIdListener): () => void {
    this.userIdChangeListeners.add(listener);
    return () => {
      this.userIdChangeListeners.delete(listener);
    };
  }

  private async notifyUserIdChange(userId: string | null): Promise<void> {
    for (const listener of [...this.userIdChangeListeners]) {
      try {
        await listener(userId);
      } catch (error) {
        log.warn('user id change listener failed:', error);
      }
    }
  }
}

export const createTokenManager = (options: TokenManagerOptions) => new TokenManager(options);
