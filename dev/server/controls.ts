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

interface Wish extends Partial<Pick<Faults, 'delay' | 'drop' | 'fail' | 'breakOff'>> {
  accessLifetimeS?: number;
  delivery?: Partial<Pick<Deliveries, 'duration' | 'failure'>>;
  tokens?: 'expire' | 'revoke';
}

/** What `POST /dev` asks for, see the README: trouble on demand. */
export function control(world: World, wish: unknown): object {
  checkShape('POST /dev', wish, SHAPE);
  const { tokens, accessLifetimeS, delivery, ...faults } = wish as Wish;
  Object.assign(world.faults, faults);
  Object.assign(world.deliveries, delivery);
  if (accessLifetimeS !== undefined) world.sessions.accessLifetimeS = accessLifetimeS;
  if (tokens) world.sessions[tokens]();
  const { delay, drop, fail, breakOff } = world.faults;
  const { duration, failure } = world.deliveries;
  const { accessLifetimeS: lifetime } = world.sessions;
  return { delay, drop, fail, breakOff, accessLifetimeS: lifetime, delivery: { duration, failure } };
}
