// Names of the credentials in the phone's secure store.
export const TOKEN_KEY = 'auth-token';
export const REFRESH_TOKEN_KEY = 'refresh-token';
/** The two instants are milliseconds since the epoch, as decimal text. */
export const TOKEN_EXPIRES_AT_KEY = 'token-expires-at';
export const REFRESH_TOKEN_EXPIRES_AT_KEY = 'refresh-token-expires-at';
export const USER_ID_KEY = 'user-id';

/** An access token is renewed this long before it expires. */
export const TOKEN_REFRESH_BUFFER_MS = 300_000;

/** Names an answer of the server that carries no usable credentials. */
export const AUTH_INVALID_RESPONSE_ERROR = 'auth.invalid_response';
