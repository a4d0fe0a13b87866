export function sleep(ms: number): Promise<0> {
  return new Promise((resolve) => setTimeout(() => resolve(0), ms));
}

/** Blocks everything for the given time. Nearly always `sleep` is what you want. */
export function delay(ms: number): void {
  const end = Date.now() + ms;
  while (Date.now() < end);
}
