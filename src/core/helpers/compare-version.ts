function parseVersion(version: string): number[] {
  return version
    .replace(/^\D+/, '')
    .split('.')
    .map((part) => Number.parseInt(part, 10) || 0);
}

/** Returns 1 when `a` is newer than `b`, and -1 when it is older. */
export function compareVersion(a: string, b: string): -1 | 0 | 1 {
  const partsA = parseVersion(a);
  const partsB = parseVersion(b);
  for (let i = 0; i < Math.max(partsA.length, partsB.length); i++) {
    const difference = (partsA[i] ?? 0) - (partsB[i] ?? 0);
    if (difference !== 0) return difference > 0 ? 1 : -1;
  }
  return 0;
}
