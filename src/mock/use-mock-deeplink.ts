/** The place where a link could choose the scenario of a simulated run. No link does. */
export function useMockDeeplink(): void {}
