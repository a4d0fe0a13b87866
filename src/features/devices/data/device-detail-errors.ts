import type { NormalizedHttpError } from '@/core/http/normalized-http-error';

type Failure = Partial<NormalizedHttpError> | null | undefined;

export const isDeviceNotFoundError = (error: Failure): boolean =>
  error?.statusCode === 404 || error?.errorCode === 'device.not_found';

/** Returns true when the device doesn't exist or the user has no access to it. */
export const shouldHideStaleStoreDevice = (error: Failure): boolean =>
  isDeviceNotFoundError(error) || error?.statusCode === 403;
