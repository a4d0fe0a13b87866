/** For keys from the server or a link: inherited names such as `constructor` aren't found. */
export function lookup<Value>(table: Readonly<Record<string, Value>>, key: unknown): Value | undefined {
  return typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;
}
