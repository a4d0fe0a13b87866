/** The words of a failure: the Bluetooth library rejects with plain texts, everything else with errors. */
export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
