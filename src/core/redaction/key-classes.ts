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

/** Decodes keys because an underscore in a query string may be percent-encoded. */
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

/** A sensitive word anywhere in the key is enough: `isRefreshing` counts as well. */
export const isSensitiveKey = (key: string): boolean => containsAny(key, sensitiveWords);

/** Returns whether the value of this key identifies a device or phone. */
export const isIdentifierKey = (key: string): boolean => containsAny(key, identifierWords);

/** Sentry needs these ids to link events, so they aren't redacted. */
export const shouldPreserveSentrySystemId = (key: string): boolean =>
  systemIdKeys.includes(normalizeKeyForPattern(key));
