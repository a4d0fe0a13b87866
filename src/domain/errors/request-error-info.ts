export type RequestErrorType =
  | 'validation'
  | 'network'
  | 'auth'
  | 'permission'
  | 'notFound'
  | 'conflict'
  | 'rateLimit'
  | 'server'
  | 'unknown';

export interface RequestFieldError {
  field: string;
  message?: string;
  code?: string;
  fieldPath?: string;
}

export interface RequestErrorInfo {
  type: RequestErrorType;
  /** The server's error code or message key. */
  code?: string;
  /** The HTTP status. */
  status?: number;
  message?: string;
  /** Undefined instead of an empty array. */
  fieldErrors?: RequestFieldError[];
}
