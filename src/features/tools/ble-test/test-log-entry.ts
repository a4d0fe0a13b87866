/** One line of a test's log. */
export interface TestLogEntry {
  /** Milliseconds. */
  timestamp: number;
  type: 'success' | 'error' | 'warning' | 'info';
  /** May hold line breaks. */
  message: string;
}
