import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { EventResource } from '../../../src/domain/events/event-resource.ts';
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import type { Random } from './random.ts';

type Kind = Pick<EventResource, 'event_type' | 'priority' | 'event_data'>;

const DEVICE_EVENTS: Kind[] = [
  { event_type: 'event.battery.low', priority: 'alarm', event_data: { threshold: 20 } },
  { event_type: 'event.status.offline', priority: 'alarm' },
  { event_type: 'event.status.online', priority: 'notice' },
  { event_type: 'event.display.update_failed', priority: 'alarm' },
  { event_type: 'event.temperature.abnormal', priority: 'critical' },
  { event_type: 'event.temperature.recover', priority: 'notice' },
  { event_type: 'event.firmware.upgrade_failed', priority: 'alarm' },
];

const GATEWAY_EVENTS: Kind[] = [
  { event_type: 'event.status.offline', priority: 'critical', event_data: { count: 24 } },
  { event_type: 'event.status.online', priority: 'notice' },
];

/** Newest first, as the server lists them. */
export function seedEvents(
  count: number,
  devices: DeviceResource[],
  gateways: GatewayResource[],
  now: number,
  random: Random,
): EventResource[] {
  let time = now;
  return Array.from({ length: count }, (_, index) => {
    const ofGateway = index % 9 === 4;
    const gateway = random.pick(gateways);
    const device = random.pick(devices);
    const kind = random.pick(ofGateway ? GATEWAY_EVENTS : DEVICE_EVENTS);
    time -= random.between(120, 9000);
    return {
      event_id: 90_000 - index,
      ...kind,
      event_category: ofGateway ? 'gateway' : 'device',
      device_type: ofGateway ? 'gateway' : 'device',
      device_id: ofGateway ? gateway.gateway_id : device.device_id,
      name: ofGateway ? gateway.name : device.name,
      sn: ofGateway ? gateway.sn : device.sn,
      checked: index > 7 && random.next() < 0.7,
      created_at: time,
    };
  });
}
