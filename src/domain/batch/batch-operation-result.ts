export interface BatchOperationError {
  field?: string;
  field_value?: string;
  /** What the request named: a template's id, for one. */
  value?: string;
  /** A catalogue key or a text. */
  message?: string;
}

interface BatchOperationCounts {
  total: number;
  success: number;
  failed: number;
}

/** The server's reply to a request on several records at once. */
export interface BatchOperationResult {
  success: string[];
  errors: BatchOperationError[];
  results: BatchOperationCounts;
}

/** The reply as it may arrive: the server leaves out what is empty, and sometimes the counts. */
export type BatchOperationReply = { [K in keyof BatchOperationResult]?: BatchOperationResult[K] | null };

export function countBatchResults({ success, errors, results }: BatchOperationReply): BatchOperationCounts {
  if (results) return results;
  const counts = { success: success?.length ?? 0, failed: errors?.length ?? 0 };
  return { total: counts.success + counts.failed, ...counts };
}

/** The message of the error about one record, else of the first error. */
export function getBatchOperationFailureMessage(
  result: Pick<BatchOperationReply, 'errors'>,
  field: string,
  fieldValue: string,
  fallback = 'error.updateFailed',
): string {
  const errors = result.errors ?? [];
  const own = errors.find((error) => error.field === field && error.field_value === fieldValue);
  return (own ?? errors[0])?.message || fallback;
}
