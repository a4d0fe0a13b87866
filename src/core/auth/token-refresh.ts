import axios from 'axios';
import { HTTP_TIMEOUT_MS } from '@/core/http/http-timeout';
import { runWithTimeout } from '@/core/timing/run-with-timeout';
import { AUTH_INVALID_RESPONSE_ERROR } from './auth-constants';
import { findInvalidFields } from './find-invalid-fields';

/** Lifetimes in seconds. */
export interface TokenRefreshResponse {
  access_token: string;
  refresh_token: string;
  expires_in: number;
  refresh_expires_in: number;
}

export type TokenRefreshRequest = (refreshToken: string) => Promise<TokenRefreshResponse>;

const REFRESH_TIMED_OUT = 'token refresh timed out';

const REQUIRED_FIELDS = {
  texts: ['access_token', 'refresh_token'],
  numbers: ['expires_in', 'refresh_expires_in'],
};

/**
 * The request for new tokens. It goes past the HTTP client, whose own requests wait for its outcome.
 * `getApiBaseUrl` is asked each time: the server may have changed.
 */
export function createTokenRefreshRequest(getApiBaseUrl: () => string): TokenRefreshRequest {
  return async (refreshToken) => {
    const body = { refresh_token: refreshToken };
    const reply = await axios.post(`${getApiBaseUrl()}/auth/refresh`, body, { timeout: HTTP_TIMEOUT_MS });
    return reply.data;
  };
}

/** Asks for new tokens; fails after 30 s, because every request waits for them, and on an answer without them. */
export async function requestNewTokens(
  request: TokenRefreshRequest,
  refreshToken: string,
): Promise<TokenRefreshResponse> {
  const tokens = await runWithTimeout(request(refreshToken), HTTP_TIMEOUT_MS, REFRESH_TIMED_OUT);
  if (findInvalidFields(tokens, REQUIRED_FIELDS).length) throw new Error(AUTH_INVALID_RESPONSE_ERROR);
  return tokens;
}

/** The server said nothing about the credentials: the phone was offline, or the answer took too long. */
export function isRefreshWithoutReply(error: unknown): boolean {
  if (axios.isAxiosError(error)) return !error.response;
  return error instanceof Error && error.message === REFRESH_TIMED_OUT;
}
