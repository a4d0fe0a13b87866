export function sleep(ms: number): Promise<0> {
  return new Promise((resolve) => setTimeout(() => resolve(0), ms));
}

/** Blocks the JavaScript thread. Use `sleep` instead in nearly all cases. */
export function delay(ms: number): void {
  const end = Date.now() + ms;
  while (Date.now() < end);
}
