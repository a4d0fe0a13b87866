/** The first screen comes first. */
const START_UP_MS = 3000;

async function loadAllScreens(): Promise<void> {
  const { ctx: routes } = await import('expo-router/_ctx');
  await Promise.allSettled(routes.keys().map((file) => routes(file)));
}

/** A browser fetches each screen's code when it's first opened, which would fail for good once it's offline. */
export function preloadScreens(): void {
  setTimeout(() => loadAllScreens().catch(() => undefined), START_UP_MS);
}
