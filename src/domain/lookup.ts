/** Reads a table by a key from outside, so that a word like `constructor` finds nothing. */
export function lookup<Value>(table: Readonly<Record<string, Value>>, key: unknown): Value | undefined {
  return typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;
}
