/** The words of a failure, for the log and for comparing: some libraries reject with plain texts. */
export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
