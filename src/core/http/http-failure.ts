import type { InternalAxiosRequestConfig } from 'axios';

/** All members are optional because interceptors may throw other errors than an `AxiosError`. */
export interface HttpFailure {
  message?: string;
  code?: string;
  status?: number;
  cause?: unknown;
  config?: InternalAxiosRequestConfig;
  request?: unknown;
  response?: { status: number; data?: unknown };
}
