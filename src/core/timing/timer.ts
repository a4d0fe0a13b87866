/** A promise that rejects when the time has passed, unless it is cancelled before: then it never settles. */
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
