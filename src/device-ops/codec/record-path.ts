export type RecordPath = readonly (string | number)[];

type Container = Record<string | number, unknown>;

export const valueAt = (root: unknown, path: RecordPath): unknown =>
  path.reduce<unknown>((value, key) => (value as Container | undefined)?.[key], root);

/** Throws when the parent record doesn't exist. The tables contain steps that create it first. */
export function setValueAt(root: unknown, path: RecordPath, value: unknown): void {
  const key = path.at(-1);
  const container = valueAt(root, path.slice(0, -1)) as Container | undefined;
  if (key === undefined || !container) throw new Error(`nothing to hold ${path.join('.')}`);
  container[key] = value;
}
