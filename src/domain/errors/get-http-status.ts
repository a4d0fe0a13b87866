/** The HTTP status of a failed request, whether it was normalised or came as the client library threw it. */
export function getHttpStatus(error: unknown): number | undefined {
  if (typeof error !== 'object' || error === null) return undefined;
  const { statusCode, response } = error as { statusCode?: number; response?: { status?: number } };
  return statusCode ?? response?.status;
}
