/** Saved networks are stored under these hashes. They would be lost if the calculation changed. */
const LANES = [
  { start: 2166136261, multiplier: 16777619 },
  { start: 16777619, multiplier: 2246822507 },
];

/** Returns a short hash for keys. `Math.imul` would change it, because it keeps the lowest bits of the products. */
export function stableHash(text: string): string {
  return LANES.map(({ start, multiplier }) => {
    let value = start;
    for (let index = 0; index < text.length; index++) value = (value ^ text.charCodeAt(index)) * multiplier;
    return (value >>> 0).toString(16);
  }).join('');
}
