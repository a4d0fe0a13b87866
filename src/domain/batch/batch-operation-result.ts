export interface BatchOperationError {
  field?: string;
  field_value?: string;
  /** The failed record's id as sent in the request, e.g. a template id. */
  value?: string;
  /** A translation key or plain text. */
  message?: string;
}

interface BatchOperationCounts {
  total: number;
  success: number;
  failed: number;
}

export interface BatchOperationResult {
  success: string[];
  errors: BatchOperationError[];
  results: BatchOperationCounts;
}

/** The raw response: empty lists, and sometimes the counts, are missing or null. */
export type BatchOperationReply = { [K in keyof BatchOperationResult]?: BatchOperationResult[K] | null };

export function countBatchResults({ success, errors, results }: BatchOperationReply): BatchOperationCounts {
  if (results) return results;
  const counts = { success: success?.length ?? 0, failed: errors?.length ?? 0 };
  return { total: counts.success + counts.failed, ...counts };
}

/** Returns the error message of the given record, otherwise that of the first error. */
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
