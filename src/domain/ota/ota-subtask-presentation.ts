import { hasText } from '../format/has-text';
import type { TranslateKnownText } from '../format/translate-text';
import type { OtaSubtask } from './ota-task';
import { getOtaSubtaskState, type OtaTaskState } from './ota-task-state';

export const OTA_SUBTASK_RESULT_WORDS: readonly string[] = [
  'success',
  'failed',
  'cancelled',
  'terminated',
  'timed_out',
  'skipped',
];

/** `message`: text from the server. `result`: a subtask result. `empty`: failed without a message. */
export type OtaSubtaskFailureReason =
  { kind: 'none' | 'empty'; value: null } | { kind: 'message' | 'result'; value: string };

export interface OtaSubtaskPresentation {
  state: OtaTaskState;
  failureReason: OtaSubtaskFailureReason;
}

const NO_REASON: OtaSubtaskFailureReason = { kind: 'none', value: null };
const FAILED: OtaTaskState = { key: 'failed', rawValue: null };

/** Every subtask that finished without success is shown as failed, including cancelled and skipped ones. */
export function getOtaSubtaskPresentation(
  subtask: Pick<OtaSubtask, 'status' | 'result' | 'message'>,
): OtaSubtaskPresentation {
  const { status, result, message } = subtask;
  if (status !== 'finished' || result === 'success' || !hasText(result)) {
    return { state: getOtaSubtaskState(subtask), failureReason: NO_REASON };
  }
  if (result !== 'failed') return { state: FAILED, failureReason: { kind: 'result', value: result } };
  return {
    state: FAILED,
    failureReason: hasText(message) ? { kind: 'message', value: message } : { kind: 'empty', value: null },
  };
}

export function resolveOtaSubtaskFailureReason(
  reason: OtaSubtaskFailureReason,
  translate: TranslateKnownText,
): string | null {
  if (reason.kind !== 'result') return reason.value;
  return translate(`ota.tasks.result.${reason.value}`) || reason.value;
}
