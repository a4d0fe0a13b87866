import type { NormalizedHttpError } from '@/core/http/normalized-http-error';

type Failure = Partial<NormalizedHttpError> | null | undefined;

export const isDeviceNotFoundError = (error: Failure): boolean =>
  error?.statusCode === 404 || error?.errorCode === 'device.not_found';

/** The account has no such device any more, or may no longer see it. */
export const shouldHideStaleStoreDevice = (error: Failure): boolean =>
  isDeviceNotFoundError(error) || error?.statusCode === 403;
