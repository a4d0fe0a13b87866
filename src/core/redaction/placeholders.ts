/** Stands for a value that was removed. */
export const REDACTED_PLACEHOLDER = '[REDACTED]';

/** Stands for a value that lies too deep to be looked through. */
export const TRUNCATED_PLACEHOLDER = '[TRUNCATED]';

/** Stands for functions, symbols and the like. */
export const UNSUPPORTED_PLACEHOLDER = '[UNSUPPORTED]';
