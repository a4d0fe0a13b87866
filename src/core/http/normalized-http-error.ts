/** Failed requests reject with this plain object, not with an `Error`. */
export interface NormalizedHttpError {
  /** Status of the response, or 500 when there was none. */
  statusCode: number;
  /** The text for the user. */
  message: string;
  /** The server's message key, or the HTTP library's error text. */
  originalMessage?: unknown;
  errorCode?: string;
  /** The server's field errors, as sent. */
  errors?: unknown;
  /** Set by the first handler, so that later ones skip the error. */
  _handled?: boolean;
  _toastShown?: boolean;
}
