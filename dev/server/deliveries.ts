import type { DeviceResource } from '../../src/domain/device/device-resource.ts';
import { Refusal } from './refusal.ts';

interface Delivery {
  startedAt: number;
  failure: string | null;
}

const NOTHING_COMING = { pending_preview_url: null, pending_preview_thumbnail_url: null, is_pending: false };

/** Simulates the delivery of content to displays, which takes some time and can fail. */
export class Deliveries {
  /** Milliseconds from the request until the screen is updated. */
  duration = 5000;
  /** Error code with which deliveries fail. Null if they succeed. */
  failure: string | null = null;
  private lastImageId = 10_000;
  private readonly underway = new Map<string, Delivery>();

  start(device: DeviceResource, picture: string): void {
    if (device.online_status !== 'online') throw new Refusal(409, 'device.offline');
    if (device.running_status === 'upgrading') throw new Refusal(409, 'device.status_conflict');
    this.lastImageId += 1;
    device.display = {
      ...device.display,
      status: 'pending',
      is_pending: true,
      image_id: this.lastImageId,
      pending_preview_url: picture,
      pending_preview_thumbnail_url: picture,
      error_message: null,
    };
    this.underway.set(device.device_id, { startedAt: Date.now(), failure: this.failure });
  }

  /** Applies a finished delivery to the device record. Call before reading the record; there are no timers. */
  settle(device: DeviceResource): void {
    const delivery = this.underway.get(device.device_id);
    if (!delivery || Date.now() - delivery.startedAt < this.duration) return;
    this.underway.delete(device.device_id);
    const { display } = device;
    if (delivery.failure) {
      device.display = { ...display, status: 'failed', is_pending: false, error_message: delivery.failure };
      return;
    }
    device.display = {
      ...display,
      ...NOTHING_COMING,
      status: 'success',
      preview_url: display?.pending_preview_url,
      preview_thumbnail_url: display?.pending_preview_thumbnail_url,
      refresh_count: (display?.refresh_count ?? 0) + 1,
      display_updated_at: Math.floor(Date.now() / 1000),
    };
  }

  cancel(device: DeviceResource): void {
    if (device.display?.status !== 'pending') throw new Refusal(409, 'device.status_conflict');
    this.forget(device);
  }

  retry(device: DeviceResource, imageId: string): void {
    this.start(device, this.findFailed(device, imageId).pending_preview_url ?? '');
  }

  abolish(device: DeviceResource, imageId: string): void {
    this.findFailed(device, imageId);
    this.forget(device);
  }

  private findFailed({ display }: DeviceResource, imageId: string) {
    if (display?.status !== 'failed' || String(display.image_id) !== imageId) {
      throw new Refusal(409, 'display.not_retryable');
    }
    return display;
  }

  private forget(device: DeviceResource): void {
    this.underway.delete(device.device_id);
    device.display = { ...device.display, ...NOTHING_COMING, status: 'success', error_message: null };
  }
}
