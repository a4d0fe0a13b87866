import type { TslInfo } from '@/domain/device/tsl-info';

/** What a device reported, and how long it took (ms). */
export interface DeviceReadResult {
  rawData: number[];
  tslInfo: TslInfo;
  /** Of a full read. */
  readTime?: number;
  /** Of a query. */
  queryTime?: number;
}
