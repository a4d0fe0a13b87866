import type { BatchOperationResult } from '../batch/batch-operation-result';

/** The ids of the devices that a batch deletion did delete. */
export function resolveBatchDeleteSucceededDeviceIds(
  reply: Partial<Pick<BatchOperationResult, 'success'>> | null | undefined,
): string[] {
  return reply?.success ?? [];
}
