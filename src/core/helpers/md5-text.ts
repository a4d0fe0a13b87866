/** An MD5 as it can be compared: servers and file systems write it in either case. */
export const normalizeMd5 = (text: string): string => text.trim().toLowerCase();

export const isValidMd5 = (text?: string | null): boolean => /^[0-9a-f]{32}$/i.test(text?.trim() ?? '');
