export const OTA_UPGRADES_QUERY_KEY = ['ota', 'upgrades'];
export const OTA_TASKS_QUERY_KEY = ['ota', 'tasks', 'finished'];

export const otaTaskDetailQueryKey = (taskId: string) => ['ota', 'tasks', taskId, 'detail'];
export const otaSubtasksQueryKey = (taskId: string) => ['ota', 'tasks', taskId, 'subtasks'];
export const otaRetryBlocklistQueryKey = (taskId: string) => ['ota', 'retry-blocklist', taskId];
