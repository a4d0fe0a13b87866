import type { SentryClient } from './sentry';

/** The browser version is only for trying the app, so it reports nothing. */
export const sentry: SentryClient = {
  init: () => undefined,
  setTag: () => undefined,
  setUser: () => undefined,
  addBreadcrumb: () => undefined,
  captureException: () => '',
  captureMessage: () => '',
};
