import { MockConfigService } from './mock-config-service';
import { MockDataStore } from './mock-data-store';

let isFollowing = false;

/** Begins the scenario in force anew; from then on each change of it does the same. */
export function initializeMockRuntime(): void {
  MockDataStore.reset(MockConfigService.getRuntimeConfig());
  if (isFollowing) return;
  isFollowing = true;
  MockConfigService.subscribeRuntimeConfig(({ current }) => MockDataStore.reset(current));
}
