import { picture, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import {
  findUser,
  requireFreeEmail,
  requireGoodPassword,
  requirePassword,
  requireSignedInUser,
} from '../users.ts';

const credentials: Route[] = [
  {
    method: 'PUT',
    path: '/users/:id/password',
    body: { old_password: text, new_password: text },
    answer: (call) => {
      const user = requireSignedInUser(call);
      requirePassword(user, call.body.old_password);
      requireGoodPassword(call.body.new_password);
      user.password = call.body.new_password;
      call.world.sessions.revoke(user.user_id);
      return {};
    },
  },
  {
    method: 'POST',
    path: '/users/:id/verify-credentials',
    body: { email: text, password: text },
    answer: (call) => {
      const user = requireSignedInUser(call);
      if (user.email !== call.body.email) throw new Refusal(400, 'user.email_not_match');
      requirePassword(user, call.body.password);
      return { verified: true, auth_token: call.world.codes.prove(user.email) };
    },
  },
  {
    method: 'POST',
    path: '/users/:id/change-email/request',
    body: { email: text, auth_token: text },
    answer: (call) => {
      const user = requireSignedInUser(call);
      const { world, body } = call;
      world.codes.checkProof(user.email, body.auth_token);
      if (user.email === body.email) throw new Refusal(400, 'user.email_same');
      requireFreeEmail(world, body.email);
      world.codes.send(body.email);
      return {};
    },
  },
  {
    method: 'POST',
    path: '/users/:id/change-email/confirm',
    body: { email: text, code: text },
    answer: (call) => {
      const user = requireSignedInUser(call);
      const { world, body } = call;
      world.codes.check(body.email, body.code);
      requireFreeEmail(world, body.email);
      world.codes.forget(user.email);
      world.codes.forget(body.email);
      user.email = body.email;
      world.sessions.revoke(user.user_id);
      return { email: user.email };
    },
  },
];

const ownRecord: Route[] = [
  {
    method: 'GET',
    path: '/users/:id',
    answer: (call) => {
      const { password: _, ...shown } = requireSignedInUser(call);
      return shown;
    },
  },
  {
    method: 'PUT',
    path: '/users/:id',
    body: { username: text },
    answer: (call) => {
      requireSignedInUser(call).username = call.body.username;
      return {};
    },
  },
  {
    method: 'POST',
    path: '/users/:id/avatar',
    body: { avatar: picture },
    answer: async (call) => {
      requireSignedInUser(call).avatar_url = await call.world.uploads.keep(call.body.avatar);
      return {};
    },
  },
  {
    method: 'DELETE',
    path: '/users/:id',
    answer: (call) => {
      const { user_id } = requireSignedInUser(call);
      call.world.users = call.world.users.filter((one) => one.user_id !== user_id);
      call.world.sessions.revoke(user_id);
      return {};
    },
  },
];

export const accountRoutes: Route[] = [
  {
    method: 'POST',
    path: '/login',
    open: true,
    body: { email: text, password: text },
    answer: ({ world, body }) => {
      const user = findUser(world, body.email);
      requirePassword(user, body.password);
      const { user_id, username, email } = user;
      return { user_id, username, email, ...world.sessions.open(user_id) };
    },
  },
  {
    method: 'POST',
    path: '/auth/refresh',
    open: true,
    body: { refresh_token: text },
    answer: ({ world, body }) => world.sessions.refresh(body.refresh_token),
  },
  ...credentials,
  ...ownRecord,
];
