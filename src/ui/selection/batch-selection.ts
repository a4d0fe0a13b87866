export type SelectionKey = string | number;

export type ItemKey<Item> = (item: Item) => SelectionKey;

/** Maps rows by their key. Of two rows with the same key, the later one is kept. */
export const indexByKey = <Item>(items: readonly Item[], itemKey: ItemKey<Item>) =>
  new Map(items.map((item) => [itemKey(item), item]));

/**
 * Replaces the selected rows with those of the current list, and removes rows that it no longer has. Returns `selected`
 * itself when nothing has changed.
 */
export function updateSelectedItems<Item>(
  selected: readonly Item[],
  rows: ReadonlyMap<SelectionKey, Item>,
  itemKey: ItemKey<Item>,
): readonly Item[] {
  const following = selected.flatMap((item) => rows.get(itemKey(item)) ?? []);
  const isSame = following.length === selected.length && following.every((item, i) => item === selected[i]);
  return isSame ? selected : following;
}
