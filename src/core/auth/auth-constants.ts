// Keys in secure storage. Expiry times are stored in Unix milliseconds.
export const TOKEN_KEY = 'auth-token';
export const REFRESH_TOKEN_KEY = 'refresh-token';
export const TOKEN_EXPIRES_AT_KEY = 'token-expires-at';
export const REFRESH_TOKEN_EXPIRES_AT_KEY = 'refresh-token-expires-at';
export const USER_ID_KEY = 'user-id';

/** Access tokens are refreshed this long before they expire. */
export const TOKEN_REFRESH_BUFFER_MS = 300_000;

/** Error code for a response that isn't from a Qel server, or that is malformed. */
export const AUTH_INVALID_RESPONSE_ERROR = 'auth.invalid_response';
