export type SelectionKey = string | number;

export type ItemKey<Item> = (item: Item) => SelectionKey;

/** The rows by key; of two rows with one key the later counts. */
export const indexByKey = <Item>(items: readonly Item[], itemKey: ItemKey<Item>) =>
  new Map(items.map((item) => [itemKey(item), item]));

/** The selection as rows of the present list. Gives `selected` itself when nothing about it has changed. */
export function followList<Item>(
  selected: readonly Item[],
  rows: ReadonlyMap<SelectionKey, Item>,
  itemKey: ItemKey<Item>,
): readonly Item[] {
  const following = selected.flatMap((item) => rows.get(itemKey(item)) ?? []);
  const isSame = following.length === selected.length && following.every((item, i) => item === selected[i]);
  return isSame ? selected : following;
}
