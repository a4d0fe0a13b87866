import type { SentryClient } from './sentry';

/** The browser is for trying things out: nothing is reported from there. */
export const sentry: SentryClient = {
  init: () => undefined,
  setTag: () => undefined,
  setUser: () => undefined,
  addBreadcrumb: () => undefined,
  captureException: () => '',
  captureMessage: () => '',
};
