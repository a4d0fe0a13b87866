import type { PropertyValidator } from './metadata-storage';
import { isEmpty } from './nested-value';

/** Accepts missing values. */
const whenPresent = (validate: (value: unknown) => boolean, message: string): PropertyValidator => ({
  validate: (value) => isEmpty(value) || validate(value),
  message,
});

function readNumber(value: unknown): number {
  if (typeof value === 'number') return value;
  return typeof value === 'string' && value.trim() ? Number(value) : Number.NaN;
}

export const IsRequired = (): PropertyValidator => ({
  validate: (value) => !isEmpty(value),
  message: '该字段是必需的',
});

export const IsRange = (min: number, max: number): PropertyValidator =>
  whenPresent((value) => {
    const number = readNumber(value);
    return number >= min && number <= max;
  }, `值必须在 ${min} 到 ${max} 之间`);

// Uses `search`, because `test` keeps the `lastIndex` of a global pattern between calls.
export const IsPattern = (pattern: RegExp, message = `值必须匹配模式 ${pattern}`): PropertyValidator =>
  whenPresent((value) => String(value).search(pattern) !== -1, message);

export const IsEnum = (values: readonly unknown[]): PropertyValidator =>
  whenPresent((value) => values.includes(value), `值必须是以下之一: ${values.join(', ')}`);

export const IsString = (): PropertyValidator =>
  whenPresent((value) => typeof value === 'string', '该字段必须是字符串');
