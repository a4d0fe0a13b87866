import type { DeviceResource } from '../../src/domain/device/device-resource.ts';
import type { TemplateResource } from '../../src/domain/templates/template-resource.ts';
import { Deliveries } from './deliveries.ts';
import { Faults } from './faults.ts';
import { FirmwareRelease } from './firmware-release.ts';
import { MailCodes } from './mail-codes.ts';
import { seedDevices } from './seed/devices.ts';
import { seedEvents } from './seed/events.ts';
import { seedGateways } from './seed/gateways.ts';
import { createRandom } from './seed/random.ts';
import { seedTemplates } from './seed/templates.ts';
import { seedTasks } from './seed/upgrades.ts';
import { Sessions } from './sessions.ts';
import { Upgrades } from './upgrades.ts';
import { Uploads } from './uploads.ts';

export interface User {
  user_id: string;
  username: string;
  email: string;
  password: string;
  avatar_url?: string;
}

export const DEMO_USER: User = {
  user_id: '41',
  username: 'Ada Lindqvist',
  email: 'demo@qel.example',
  password: 'paper-and-ink',
};

/** Creates the data and state of a stand-in server, which are only kept in memory. */
export function createWorld({ devices: deviceCount = 260 } = {}) {
  const random = createRandom(20);
  const now = Math.floor(Date.now() / 1000);
  const gateways = seedGateways(now, random);
  const devices = seedDevices(deviceCount, gateways, now, random);
  const tasks = seedTasks(25, devices, now);
  return {
    users: [{ ...DEMO_USER }],
    gateways,
    devices,
    events: devices.length ? seedEvents(140, { devices, gateways, tasks }, now, random) : [],
    templates: seedTemplates(1, 24),
    publicTemplates: seedTemplates(501, 28),
    tasks,
    /** Ids of devices that can't be deleted or unbound from their gateway, and of templates that can't be deleted. */
    undeletable: new Set<DeviceResource['device_id'] | TemplateResource['template_id']>(),
    release: new FirmwareRelease(),
    upgrades: new Upgrades(),
    deliveries: new Deliveries(),
    sessions: new Sessions(),
    codes: new MailCodes(),
    uploads: new Uploads(),
    faults: new Faults(),
  };
}

export type World = ReturnType<typeof createWorld>;
