import { hasText } from '@/domain/format/has-text';
import { isRecord } from '@/domain/is-record';

interface RequiredFields {
  /** Names of fields that must be non-blank strings. */
  texts: readonly string[];
  /** Names of fields that must be positive numbers. */
  numbers: readonly string[];
}

const isPositiveNumber = (value: unknown) => Number.isFinite(value) && (value as number) > 0;

export function findInvalidFields(data: unknown, { texts, numbers }: RequiredFields): string[] {
  const body = isRecord(data) ? data : {};
  return [
    ...texts.filter((name) => !hasText(body[name])),
    ...numbers.filter((name) => !isPositiveNumber(body[name])),
  ];
}
