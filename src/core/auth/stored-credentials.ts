import {
  REFRESH_TOKEN_EXPIRES_AT_KEY,
  REFRESH_TOKEN_KEY,
  TOKEN_EXPIRES_AT_KEY,
  TOKEN_KEY,
  TOKEN_REFRESH_BUFFER_MS,
  USER_ID_KEY,
} from './auth-constants';

export interface AuthStorage {
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<unknown>;
  deleteItem: (key: string) => Promise<unknown>;
}

/** `expiresIn` and `refreshExpiresIn` are in seconds. */
export type Tokens = [accessToken: string, refreshToken: string, expiresIn: number, refreshExpiresIn: number];

const CREDENTIAL_KEYS = [
  TOKEN_KEY,
  REFRESH_TOKEN_KEY,
  TOKEN_EXPIRES_AT_KEY,
  REFRESH_TOKEN_EXPIRES_AT_KEY,
  USER_ID_KEY,
];

/**
 * Unlike `Promise.all`, rejects only after every step has ended. A write that is still running could otherwise
 * restore a token that the next change has deleted.
 */
async function finishAll(steps: Promise<unknown>[]): Promise<void> {
  const outcomes = await Promise.allSettled(steps);
  const failed = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failed) throw failed.reason instanceof Error ? failed.reason : new Error(String(failed.reason));
}

/** Reads and writes the credentials in secure storage, without caching them in memory. */
export class StoredCredentials {
  constructor(
    private readonly storage: AuthStorage,
    private readonly now: () => number,
  ) {}

  getAccessToken(): Promise<string | null> {
    return this.storage.getItem(TOKEN_KEY);
  }

  getRefreshToken(): Promise<string | null> {
    return this.storage.getItem(REFRESH_TOKEN_KEY);
  }

  getUserId(): Promise<string | null> {
    return this.storage.getItem(USER_ID_KEY);
  }

  getExpiresAt(): Promise<number | null> {
    return this.getInstant(TOKEN_EXPIRES_AT_KEY);
  }

  getRefreshExpiresAt(): Promise<number | null> {
    return this.getInstant(REFRESH_TOKEN_EXPIRES_AT_KEY);
  }

  private async getInstant(key: string): Promise<number | null> {
    const text = await this.storage.getItem(key);
    return text ? Number.parseInt(text, 10) : null;
  }

  /** Returns true for an expired access token as well. */
  async isAuthenticated(): Promise<boolean> {
    return !!(await this.getAccessToken());
  }

  async isTokenExpiringSoon(): Promise<boolean> {
    return this.isPast(await this.getExpiresAt(), TOKEN_REFRESH_BUFFER_MS);
  }

  async isRefreshTokenExpired(): Promise<boolean> {
    return this.isPast(await this.getRefreshExpiresAt());
  }

  async hasValidRefreshToken(): Promise<boolean> {
    return !!(await this.getRefreshToken()) && !(await this.isRefreshTokenExpired());
  }

  /** Returns true for a missing or invalid timestamp. */
  protected isPast(instant: number | null, marginMs = 0): boolean {
    return !instant || this.now() >= instant - marginMs;
  }

  protected async persistTokens(tokens: Tokens): Promise<void> {
    const [accessToken, refreshToken, expiresIn, refreshExpiresIn] = tokens;
    const now = this.now();
    // The refresh token first: if the app is killed in between, an access token alone would count as signed in, but
    // could never be refreshed.
    await finishAll([
      this.storage.setItem(REFRESH_TOKEN_KEY, refreshToken),
      this.storage.setItem(REFRESH_TOKEN_EXPIRES_AT_KEY, String(now + refreshExpiresIn * 1000)),
    ]);
    await finishAll([
      this.storage.setItem(TOKEN_KEY, accessToken),
      this.storage.setItem(TOKEN_EXPIRES_AT_KEY, String(now + expiresIn * 1000)),
    ]);
  }

  protected async writeUserId(userId: string): Promise<void> {
    await this.storage.setItem(USER_ID_KEY, userId);
  }

  protected async deleteAll(): Promise<void> {
    // The access token first, for the same reason as in `persistTokens`. If it can't be deleted, an empty one replaces
    // it, which counts as none.
    const deletion = finishAll([this.storage.deleteItem(TOKEN_KEY)]);
    const replacement = deletion.catch(() => this.storage.setItem(TOKEN_KEY, ''));
    await Promise.allSettled([replacement]);
    const deletions = CREDENTIAL_KEYS.map((key) => this.storage.deleteItem(key));
    await finishAll([deletion, replacement, ...deletions]);
  }

  /** Reads every item once, which migrates items of earlier app versions. Resolves with the user id. */
  async warmUpAuthStorageForMigration(): Promise<string | null> {
    const values = await Promise.all(CREDENTIAL_KEYS.map((key) => this.storage.getItem(key)));
    return values[CREDENTIAL_KEYS.indexOf(USER_ID_KEY)] ?? null;
  }
}
