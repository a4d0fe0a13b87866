/** One device's part of an upgrade task. */
export interface OtaSubtask {
  subtask_id: string | number;
  device_id: string;
  name?: string;
  sn?: string;
  device_type?: string;
  /** `pending`, `running`, `finished`. */
  status: string;
  /** `success`, `failed`, `cancelled`, `terminated`, `timed_out`, `skipped`. */
  result?: string | null;
  /** The failure reason. */
  message?: string | null;
  spec?: { from_version?: string; to_version?: string };
}

/** An upgrade task of one or many devices. Timestamps are Unix seconds. */
export interface OtaTask {
  task_id: string | number;
  /** `pending`, `running`, `finished`. */
  status: string;
  /** `success`, `failed`, `partially_failed`, `cancelled`, `terminated`, `timed_out`. */
  result?: string | null;
  subtask_count?: number;
  success_count?: number;
  failure_count?: number;
  created_at?: number;
  finished_at?: number;
  /** Its length is used when `subtask_count` is missing. */
  subtasks?: OtaSubtask[];
}
