export const SYSTEM_ENDPOINTS = {
  health: '/health',
} as const;
