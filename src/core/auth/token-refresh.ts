import axios from 'axios';
import { HTTP_TIMEOUT_MS } from '../http/http-timeout';
import { runWithTimeout } from '../timing/run-with-timeout';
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
const ANSWERED_BY_PAGE = 'token refresh was answered by a page';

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
  if (isPage(tokens)) throw new Error(ANSWERED_BY_PAGE);
  if (findInvalidFields(tokens, REQUIRED_FIELDS).length) throw new Error(AUTH_INVALID_RESPONSE_ERROR);
  return tokens;
}

/** A request timeout and "too many requests": like every 5xx, the trouble of the moment. */
const PASSING_TROUBLE_STATUSES = [408, 429];

/** The server only speaks JSON: a text comes from a hotel's log-in page, or from a proxy. */
const isPage = (body: unknown): boolean => typeof body === 'string' && body.trim() !== '';

/** Whether a failed refresh leaves open what the credentials are worth: the server itself hasn't refused them. */
export function isRefreshUndecided(error: unknown): boolean {
  if (!axios.isAxiosError(error)) {
    return error instanceof Error && [REFRESH_TIMED_OUT, ANSWERED_BY_PAGE].includes(error.message);
  }
  if (!error.response) return true;
  const { status, data } = error.response;
  return status >= 500 || PASSING_TROUBLE_STATUSES.includes(status) || isPage(data);
}
