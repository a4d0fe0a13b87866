import { isRecord } from '@/domain/is-record';
import { type DataVerbosity, formatData } from './format-data';

/** Turns one argument of a log call into text. */
export type StringifyFunc = (message: unknown) => string;

const isError = (message: unknown): message is Error =>
  typeof message === 'object' &&
  message !== null &&
  'stack' in message &&
  'message' in message &&
  Boolean(message.stack && message.message);

/** A server may repeat in its field errors what it refuses, such as a password. */
const withoutInput = (fieldError: unknown) =>
  isRecord(fieldError) ? { ...fieldError, value: undefined, field_value: undefined } : fieldError;

/** An error has no members that JSON would show, or, as a failed request, the password that was sent. */
function showMember(this: Record<string, unknown>, key: string, shown: unknown): unknown {
  const value = this[key];
  if (value instanceof Error) return { name: value.name, message: value.message, stack: value.stack };
  return key === 'errors' && Array.isArray(value) ? value.map(withoutInput) : shown;
}

/**
 * Records, lists and booleans stand as JSON on a line of their own: the redaction of exported logs reads
 * them back from there.
 */
export function createBasicStringifyFunc(): StringifyFunc {
  return (message) => {
    if (typeof message === 'string' || typeof message === 'number') return `${message} `;
    if (typeof message === 'function') return '[function] ';
    if (isError(message)) return `${message.message} `;
    try {
      return `\n${JSON.stringify(message, showMember)}\n`;
    } catch {
      return 'Undefined Message';
    }
  };
}

const isByteList = (message: unknown): message is number[] =>
  Array.isArray(message) && message.length > 0 && message.every((item) => typeof item === 'number');

/** As the basic one, but byte lists become hex dumps, as long as `getConfig` says at that moment. */
export function createStringifyFunc(getConfig: () => { dataVerbosity?: DataVerbosity }): StringifyFunc {
  const stringify = createBasicStringifyFunc();
  return (message) =>
    isByteList(message) ? `${formatData(message, getConfig().dataVerbosity)} ` : stringify(message);
}
