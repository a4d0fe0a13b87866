export const DeviceManagerEvent = {
  start: 'start',
  progress: 'progress',
  success: 'success',
  error: 'error',
  discover: 'discover',
} as const;
