/** Returns the error message. Some libraries reject with a string or a plain object instead of an error. */
export const errorText = (error: unknown): string => String(Object(error).message ?? error);
