/** For comparisons, because servers and file systems differ in upper and lower case. */
export const normalizeMd5 = (text: string): string => text.trim().toLowerCase();

export const isValidMd5 = (text?: string | null): boolean => /^[0-9a-f]{32}$/i.test(text?.trim() ?? '');
