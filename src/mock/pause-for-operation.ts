import { sleep } from '@/core/timing/sleep';
import { MockConfigService } from './mock-config-service';

/** Waits for the operation delay of the current scenario, multiplied by `share`. */
export const pauseForOperation = (share = 1): Promise<unknown> =>
  sleep(MockConfigService.getRuntimeConfig().timing.operationDelayMs * share);
