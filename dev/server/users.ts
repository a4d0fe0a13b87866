import { invalidRequest, Refusal } from './refusal.ts';
import type { Call } from './routing.ts';
import type { User, World } from './world.ts';

export function findUser(world: World, email: string): User {
  const user = world.users.find((one) => one.email === email);
  if (!user) throw new Refusal(404, 'user.not_found');
  return user;
}

/** Throws when the requested user isn't the signed-in one. */
export function requireSignedInUser({ world, params: [id], userId }: Call): User {
  const user = world.users.find(({ user_id }) => user_id === id && id === userId);
  if (!user) throw new Refusal(404, 'user.not_found');
  return user;
}

export const isEmailTaken = (world: World, email: string) => world.users.some((one) => one.email === email);

export function requireFreeEmail(world: World, email: string): void {
  if (isEmailTaken(world, email)) throw new Refusal(409, 'user.already_exists');
}

export function requirePassword(user: User, password: string): void {
  if (user.password !== password) throw new Refusal(400, 'user.password_incorrect');
}

export function requireGoodPassword(password: string): void {
  const kinds = [/\p{L}/u, /\d/, /[^\p{L}\d\s]/u].filter((kind) => kind.test(password));
  if (password.length < 8 || kinds.length < 2) throw invalidRequest('this password is too weak to be sent');
}
