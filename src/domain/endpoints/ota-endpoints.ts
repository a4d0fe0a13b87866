import { pathSegment } from './path-segment';

type Id = string | number;

export const OTA_ENDPOINTS = {
  upgrades: '/firmware/upgrades',
  taskSearch: '/tasks/search',
  taskDetail: (taskId: Id) => `/tasks/${pathSegment(taskId)}`,
  taskSubtasks: (taskId: Id) => `/tasks/${pathSegment(taskId)}/subtasks`,
  tasks: '/tasks',
  taskSearchFields: '/tasks/search/fields',
  taskActions: (taskId: Id) => `/tasks/${pathSegment(taskId)}/actions`,
  subtaskActions: (taskId: Id) => `/tasks/${pathSegment(taskId)}/subtasks/action`,
  adminFirmware: '/admin/firmware',
  adminFirmwareBatch: '/admin/firmware/batch',
  adminFirmwareDetail: (firmwareId: Id) => `/admin/firmware/${pathSegment(firmwareId)}`,
  adminFirmwareRelated: (firmwareId: Id) => `/admin/firmware/${pathSegment(firmwareId)}/related`,
} as const;
