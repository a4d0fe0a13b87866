/*
 * Handles signing up and resetting a password, both by way of a code that `world.codes` sends for
 * an email address. The order is request, verify, confirm: a correct code yields an `auth_token`,
 * which the confirm step demands along with the password. All these routes are open, as the caller
 * has no session yet.
 */
import { randomUUID } from 'node:crypto';
import { text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { findUser, isEmailTaken, requireFreeEmail, requireGoodPassword } from '../users.ts';

const registration: Route[] = [
  {
    method: 'POST',
    path: '/auth/check-email',
    open: true,
    body: { email: text },
    answer: ({ world, body }) => ({ available: !isEmailTaken(world, body.email) }),
  },
  {
    method: 'POST',
    path: '/auth/register/request',
    open: true,
    body: { email: text },
    answer: ({ world, body }) => {
      // Checked before sending, so a taken address gets no code.
      requireFreeEmail(world, body.email);
      world.codes.send(body.email);
      return {};
    },
  },
  {
    method: 'POST',
    path: '/auth/verify-email',
    open: true,
    body: { email: text, code: text },
    answer: ({ world, body }) => {
      world.codes.check(body.email, body.code);
      return { verified: true, auth_token: world.codes.prove(body.email) };
    },
  },
  {
    method: 'POST',
    path: '/auth/register/confirm',
    open: true,
    body: { email: text, password: text, auth_token: text },
    answer: ({ world, body: { email, password, auth_token } }) => {
      world.codes.checkProof(email, auth_token);
      // Checked again, as the address may have been taken since the request. `forget` follows the
      // last check, so a refused password doesn't reach it.
      requireFreeEmail(world, email);
      requireGoodPassword(password);
      world.codes.forget(email);
      world.users.push({ user_id: randomUUID(), username: email.split('@')[0], email, password });
      return {};
    },
  },
];

const passwordReset: Route[] = [
  {
    method: 'POST',
    path: '/auth/reset-password/request',
    open: true,
    body: { email: text },
    answer: ({ world, body }) => {
      // Sends to the address stored with the user, not to the one typed.
      world.codes.send(findUser(world, body.email).email);
      return {};
    },
  },
  {
    method: 'POST',
    path: '/auth/reset-password/confirm',
    open: true,
    body: { email: text, password: text, auth_token: text },
    answer: ({ world, body: { email, password, auth_token } }) => {
      world.codes.checkProof(email, auth_token);
      requireGoodPassword(password);
      world.codes.forget(email);
      const user = findUser(world, email);
      user.password = password;
      world.sessions.revoke(user.user_id);
      return {};
    },
  },
];

export const registrationRoutes: Route[] = [...registration, ...passwordReset];
