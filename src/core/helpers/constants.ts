export const APP_PERSIST_NAME = 'app-settings';

/** Message of the error that an aborted `retry` or `runWithTimeout` rejects with. */
export const RETRY_ABORTED = 'RETRY_ABORTED';

/** Message of the error that a cancelled file transfer, download or upgrade rejects with. */
export const TRANSFER_CANCELLED = 'Transfer cancelled';
