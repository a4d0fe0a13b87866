/** Does nothing, because no link selects a mock scenario. */
export function useMockDeeplink(): void {}
