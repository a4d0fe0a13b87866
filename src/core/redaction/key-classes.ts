const sensitiveWords = [
  'token',
  'authorization',
  'password',
  'credential',
  'cookie',
  'secret',
  'session',
  'refresh',
  'id_token',
  'access_token',
  'nwkskey',
  'appskey',
  'appkey',
];

const identifierWords = [
  'deviceid',
  'device_id',
  'uuid',
  'udid',
  'serial',
  'sn',
  'imei',
  'imsi',
  'idfa',
  'androidid',
  'mac',
];

const systemIdKeys = ['event_id', 'trace_id', 'span_id', 'parent_span_id', 'profile_id'];

/** Keys come from query strings too, where an underscore may hide behind its percent code. */
export function normalizeKeyForPattern(key: string): string {
  const trimmed = key.trim();
  try {
    return decodeURIComponent(trimmed).toLowerCase();
  } catch {
    return trimmed.toLowerCase();
  }
}

function containsAny(key: string, words: readonly string[]): boolean {
  const normalized = normalizeKeyForPattern(key);
  return words.some((word) => normalized.includes(word));
}

/** Whether what stands under this key is a secret. Such a word anywhere in the key is enough. */
export const isSensitiveKey = (key: string): boolean => containsAny(key, sensitiveWords);

/** Whether what stands under this key tells a device or phone from all others. */
export const isIdentifierKey = (key: string): boolean => containsAny(key, identifierWords);

/** Whether crash reporting needs this identifier to hold its events together. */
export const shouldPreserveSentrySystemId = (key: string): boolean =>
  systemIdKeys.includes(normalizeKeyForPattern(key));
