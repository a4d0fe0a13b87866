export type EventPriority = 'critical' | 'alarm' | 'notice';
export type EventId = string | number;

/** Which properties exist depends on the event type. */
export interface EventData {
  /** Battery percentage. */
  threshold?: number;
  /** Number of objects affected by a gateway event, including the gateway. */
  count?: number;
  failed_count?: number;
  total_count?: number;
  [other: string]: unknown;
}

/** The server's event record. */
export interface EventResource {
  event_id: EventId;
  event_type: string;
  message?: string;
  priority?: EventPriority;
  /** `device`, `gateway` or another value. */
  event_category?: string;
  device_type?: string;
  /** For gateway events, the gateway's id. */
  device_id?: string;
  name?: string;
  sn?: string;
  checked?: boolean;
  /** `system`: checked automatically, because the condition has recovered. */
  checked_type?: 'system' | 'manual';
  /** Unix seconds. */
  created_at: number;
  group_count?: number;
  task_id?: string | number | null;
  event_data?: EventData | null;
}
