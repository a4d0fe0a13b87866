/*
 * Keeps the login sessions in memory and checks the tokens that requests carry. `open` issues a
 * pair of tokens, `userOf` maps an access token to its user, and `refresh` exchanges a refresh
 * token for a new pair.
 */
import { randomUUID } from 'node:crypto';
import { Refusal } from './refusal.ts';

interface Session {
  userId: string;
  accessToken: string;
  refreshToken: string;
  /** Unix milliseconds. */
  accessUntil: number;
}

const REFRESH_LIFETIME_S = 30 * 24 * 3600;

/** A refresh replaces both tokens and invalidates the old ones. */
export class Sessions {
  /**
   * Can be changed at runtime. It applies to sessions that are opened afterwards; existing ones
   * keep their expiry time.
   */
  accessLifetimeS = 3600;
  refreshes = 0;
  private sessions: Session[] = [];

  open(userId: string) {
    const session: Session = {
      userId,
      accessToken: randomUUID(),
      refreshToken: randomUUID(),
      accessUntil: Date.now() + this.accessLifetimeS * 1000,
    };
    this.sessions.push(session);
    return {
      access_token: session.accessToken,
      refresh_token: session.refreshToken,
      expires_in: this.accessLifetimeS,
      refresh_expires_in: REFRESH_LIFETIME_S,
    };
  }

  refresh(refreshToken: string) {
    const session = this.sessions.find((one) => one.refreshToken === refreshToken);
    if (!session) throw new Refusal(401, 'auth.token_invalid');
    this.refreshes += 1;
    // The old session is removed before the new one is opened, so a refresh token works once.
    // Using it again gives 'auth.token_invalid'.
    this.sessions = this.sessions.filter((one) => one !== session);
    return this.open(session.userId);
  }

  userOf(authorization: string | undefined): string {
    if (!authorization) throw new Refusal(401, 'validation.authorization_required');
    const session = this.sessions.find((one) => authorization === `Bearer ${one.accessToken}`);
    if (!session) throw new Refusal(401, 'auth.token_invalid');
    // An expired token has its own error, distinct from an unknown one, because its session still
    // exists and can be refreshed.
    if (session.accessUntil < Date.now()) throw new Refusal(401, 'auth.token_expired');
    return session.userId;
  }

  /** Expires all access tokens. Refresh tokens stay valid. */
  expire() {
    for (const session of this.sessions) session.accessUntil = 0;
  }

  /** Also invalidates refresh tokens, as after a password change. Without `userId`, ends all sessions. */
  revoke(userId?: string) {
    // Keeps the sessions of other users. Without `userId` the condition is false for each session,
    // so none remains.
    this.sessions = this.sessions.filter((one) => userId !== undefined && one.userId !== userId);
  }
}
