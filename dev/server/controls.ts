import type { Deliveries } from './deliveries.ts';
import type { Faults } from './faults.ts';
import { checkShape, record, type Shape } from './refusal.ts';
import type { World } from './world.ts';

const isCount = (value: unknown) => typeof value === 'number' && value >= 0;

const SHAPE: Shape = {
  'delay?': isCount,
  'drop?': (value) => typeof value === 'boolean',
  'breakOff?': (value) => value === null || isCount(value),
  'fail?': (value) => value === null || record(value),
  'accessLifetimeS?': isCount,
  'delivery?': record,
  'tokens?': (value) => value === 'expire' || value === 'revoke',
};

interface ControlRequest extends Partial<Pick<Faults, 'delay' | 'drop' | 'fail' | 'breakOff'>> {
  accessLifetimeS?: number;
  delivery?: Partial<Pick<Deliveries, 'duration' | 'failure'>>;
  tokens?: 'expire' | 'revoke';
}

/** Handles `POST /dev`. See "Trouble on demand" in the README. */
export function applyControlRequest(world: World, request: unknown): object {
  checkShape('POST /dev', request, SHAPE);
  const { tokens, accessLifetimeS, delivery, ...faults } = request as ControlRequest;
  Object.assign(world.faults, faults);
  Object.assign(world.deliveries, delivery);
  if (accessLifetimeS !== undefined) world.sessions.accessLifetimeS = accessLifetimeS;
  if (tokens) world.sessions[tokens]();
  const { delay, drop, fail, breakOff } = world.faults;
  const { duration, failure } = world.deliveries;
  const { accessLifetimeS: lifetime } = world.sessions;
  return { delay, drop, fail, breakOff, accessLifetimeS: lifetime, delivery: { duration, failure } };
}
