/** How long one request may take, the renewal of the tokens included. */
export const HTTP_TIMEOUT_MS = 30_000;
