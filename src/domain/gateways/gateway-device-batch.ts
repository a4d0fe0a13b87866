import {
  type BatchOperationReply,
  countBatchResults,
  getBatchOperationFailureMessage,
} from '../batch/batch-operation-result';

/** How binding or unbinding a number of devices went. */
export interface GatewayDeviceBatchActionSummary {
  successCount: number;
  failedCount: number;
  /** Only when something failed: a catalogue key or a text. */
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
