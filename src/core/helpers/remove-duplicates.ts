/** Removes items whose id has already occurred earlier in the list. */
export function removeDuplicates<Item>(
  items: readonly Item[],
  getId: (item: Item) => string | number,
): Item[] {
  const seenIds = new Set<string | number>();
  return items.filter((item) => seenIds.size < seenIds.add(getId(item)).size);
}
