import { Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';

export const accountRoutes: Route[] = [
  {
    method: 'POST',
    path: '/login',
    open: true,
    body: { email: text, password: text },
    answer: ({ world, body }) => {
      const user = world.users.find(({ email }) => email === body.email);
      if (!user) throw new Refusal(404, 'user.not_found');
      if (user.password !== body.password) throw new Refusal(400, 'user.password_incorrect');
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
  {
    method: 'GET',
    path: '/users/:id',
    answer: ({ world, params: [id], userId }) => {
      const user = world.users.find(({ user_id }) => user_id === id && id === userId);
      if (!user) throw new Refusal(404, 'user.not_found');
      const { password: _, ...shown } = user;
      return shown;
    },
  },
];
