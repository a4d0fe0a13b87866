interface RequiredFields {
  /** Must be texts that aren't blank. */
  texts: readonly string[];
  /** Must be finite numbers above 0. */
  numbers: readonly string[];
}

const isFilledText = (value: unknown) => typeof value === 'string' && value.trim() !== '';
const isPositiveNumber = (value: unknown) => Number.isFinite(value) && (value as number) > 0;

export const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

/** The required fields that an answer of the server lacks or fills with something unusable. */
export function findInvalidFields(data: unknown, { texts, numbers }: RequiredFields): string[] {
  const body = isRecord(data) ? data : {};
  return [
    ...texts.filter((name) => !isFilledText(body[name])),
    ...numbers.filter((name) => !isPositiveNumber(body[name])),
  ];
}
