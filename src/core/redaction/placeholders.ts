export const REDACTED_PLACEHOLDER = '[REDACTED]';

/** Replaces values that are nested too deeply to be checked. */
export const TRUNCATED_PLACEHOLDER = '[TRUNCATED]';

/** Replaces functions, symbols and bigints. */
export const UNSUPPORTED_PLACEHOLDER = '[UNSUPPORTED]';
