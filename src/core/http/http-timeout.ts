/** Applies to each request and to the token refresh. */
export const HTTP_TIMEOUT_MS = 30_000;
