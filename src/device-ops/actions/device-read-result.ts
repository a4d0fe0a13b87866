import type { TslInfo } from '@/domain/device/tsl-info';

export interface DeviceReadResult {
  rawData: number[];
  tslInfo: TslInfo;
  /** Duration (ms) of a full read. */
  readTime?: number;
  /** Duration (ms) of a query. */
  queryTime?: number;
}
