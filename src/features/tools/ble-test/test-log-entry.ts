export interface TestLogEntry {
  /** Milliseconds since the epoch. */
  timestamp: number;
  type: 'success' | 'error' | 'warning' | 'info';
  /** May contain line breaks. */
  message: string;
}
