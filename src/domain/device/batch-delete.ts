import type { BatchOperationResult } from '../batch/batch-operation-result';

export function resolveBatchDeleteSucceededDeviceIds(
  reply: Partial<Pick<BatchOperationResult, 'success'>> | null | undefined,
): string[] {
  return reply?.success ?? [];
}
