/** Returns a promise that rejects after `ms`, or never settles if it is cancelled before. */
export function timer(
  ms: number,
  message = 'Timeout',
): { timeoutPromise: Promise<never>; cancel: () => void } {
  let timeout: ReturnType<typeof setTimeout>;
  const timeoutPromise = new Promise<never>((_, reject) => {
    timeout = setTimeout(() => reject(new Error(message)), ms);
  });
  return { timeoutPromise, cancel: () => clearTimeout(timeout) };
}
