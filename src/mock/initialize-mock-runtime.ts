import { MockConfigService } from './mock-config-service';
import { MockDataStore } from './mock-data-store';

let isSubscribed = false;

/** Resets the mock data, immediately and on every later change of the mock configuration. */
export function initializeMockRuntime(): void {
  MockDataStore.reset(MockConfigService.getRuntimeConfig());
  if (isSubscribed) return;
  isSubscribed = true;
  MockConfigService.subscribeRuntimeConfig(({ current }) => MockDataStore.reset(current));
}
