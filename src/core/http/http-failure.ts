import type { InternalAxiosRequestConfig } from 'axios';

/** What is read from a failed request; anything thrown on its way is accepted. */
export interface HttpFailure {
  message?: string;
  code?: string;
  status?: number;
  cause?: unknown;
  config?: InternalAxiosRequestConfig;
  /** The platform's own request object. */
  request?: unknown;
  response?: { status: number; data?: unknown };
}
