export interface BatchOperationError {
  field?: string;
  field_value?: string;
  /** What the request named: a template's id, for one. */
  value?: string;
  /** A catalogue key or a text. */
  message?: string;
}

/** The server's reply to a request on several records at once. */
export interface BatchOperationResult {
  success: string[];
  errors: BatchOperationError[];
  results: { total: number; success: number; failed: number };
}

/** The message of the error about one record, else of the first error. */
export function getBatchOperationFailureMessage(
  result: Pick<BatchOperationResult, 'errors'>,
  field: string,
  fieldValue: string,
  fallback = 'error.updateFailed',
): string {
  const errors = result.errors ?? [];
  const own = errors.find((error) => error.field === field && error.field_value === fieldValue);
  return (own ?? errors[0])?.message || fallback;
}
