/** The items without those whose id another one before them has. */
export function keepFirstOfEach<Item>(
  items: readonly Item[],
  getId: (item: Item) => string | number,
): Item[] {
  const seenIds = new Set<string | number>();
  return items.filter((item) => seenIds.size < seenIds.add(getId(item)).size);
}
