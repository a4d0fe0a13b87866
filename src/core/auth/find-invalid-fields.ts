import { hasText } from '@/domain/format/has-text';
import { isRecord } from '@/domain/is-record';

interface RequiredFields {
  /** Must be texts that aren't blank. */
  texts: readonly string[];
  /** Must be finite numbers above 0. */
  numbers: readonly string[];
}

const isPositiveNumber = (value: unknown) => Number.isFinite(value) && (value as number) > 0;

/** The required fields that an answer of the server lacks or fills with something unusable. */
export function findInvalidFields(data: unknown, { texts, numbers }: RequiredFields): string[] {
  const body = isRecord(data) ? data : {};
  return [
    ...texts.filter((name) => !hasText(body[name])),
    ...numbers.filter((name) => !isPositiveNumber(body[name])),
  ];
}
