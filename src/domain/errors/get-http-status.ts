/** Accepts normalized errors and raw Axios errors. */
export function getHttpStatus(error: unknown): number | undefined {
  if (typeof error !== 'object' || error === null) return undefined;
  const { statusCode, response } = error as { statusCode?: number; response?: { status?: number } };
  return statusCode ?? response?.status;
}
