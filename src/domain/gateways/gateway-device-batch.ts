import {
  type BatchOperationReply,
  countBatchResults,
  getBatchOperationFailureMessage,
} from '../batch/batch-operation-result';

/** The result of binding or unbinding several devices. */
export interface GatewayDeviceBatchActionSummary {
  successCount: number;
  failedCount: number;
  /** A translation key or plain text. Undefined when nothing failed. */
  failureMessage?: string;
}

export function getGatewayDeviceBatchActionSummary(
  result: BatchOperationReply,
  deviceId = '',
): GatewayDeviceBatchActionSummary {
  const { success: successCount, failed: failedCount } = countBatchResults(result);
  return {
    successCount,
    failedCount,
    ...(failedCount > 0 && {
      failureMessage: getBatchOperationFailureMessage(result, 'device_id', deviceId),
    }),
  };
}
