import { sleep } from '@/core/timing/sleep';
import { MockConfigService } from './mock-config-service';

/** Waits as long as an operation takes in the scenario in force, or a share of that. */
export const pauseForOperation = (share = 1): Promise<unknown> =>
  sleep(MockConfigService.getRuntimeConfig().timing.operationDelayMs * share);
