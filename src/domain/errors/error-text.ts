/** Returns the error message. Some libraries reject with a string instead of an error. */
export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
