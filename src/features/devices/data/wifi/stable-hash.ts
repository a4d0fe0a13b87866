/** Saved networks stand under these hashes: any other arithmetic would lose them. */
const LANES = [
  { start: 2166136261, multiplier: 16777619 },
  { start: 16777619, multiplier: 2246822507 },
];

/** A text as a short part of a key. The products are not cut to 32 bits, so they lose their lowest bits. */
export function stableHash(text: string): string {
  return LANES.map(({ start, multiplier }) => {
    let value = start;
    for (let index = 0; index < text.length; index++) value = (value ^ text.charCodeAt(index)) * multiplier;
    return (value >>> 0).toString(16);
  }).join('');
}
