/** What every failed request rejects with: a plain record, not an exception. */
export interface NormalizedHttpError {
  /** The reply's status; 500 when no reply came. */
  statusCode: number;
  /** The text for the user. */
  message: string;
  /** The server's message key, or the transport's own failure text. */
  originalMessage?: unknown;
  errorCode?: string;
  /** The server's field errors, as sent. */
  errors?: unknown;
  /** Set once somebody has dealt with the error; later handlers leave it alone. */
  _handled?: boolean;
  /** Set once the message was shown. */
  _toastShown?: boolean;
}
