/** The name under which the app's settings are kept. */
export const APP_PERSIST_NAME = 'app-settings';

/** The message of the error that ends an aborted retry or wait. */
export const RETRY_ABORTED = 'RETRY_ABORTED';

/** The message of the error that ends a cancelled file transfer, download or upgrade. */
export const TRANSFER_CANCELLED = 'Transfer cancelled';
