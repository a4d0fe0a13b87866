export interface TestLogEntry {
  /** Unix milliseconds. */
  timestamp: number;
  type: 'success' | 'error' | 'warning' | 'info';
  /** May contain line breaks. */
  message: string;
}
