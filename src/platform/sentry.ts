import type * as Sentry from '@sentry/react-native';

type SentryModule = typeof Sentry;

/** Second parameter of `beforeSend`. The library doesn't export its type. */
export type EventHint = Parameters<NonNullable<Sentry.ReactNativeOptions['beforeSend']>>[1];

let client: SentryModule | undefined;

/** The library is large, so it's only loaded by `init`. Until then, nothing is reported. */
export const sentry = {
  init(options: Sentry.ReactNativeOptions): void {
    const loaded: SentryModule = require('@sentry/react-native');
    loaded.init(options);
    client = loaded;
  },
  setTag: (name: string, value: string): void => client?.setTag(name, value),
  setUser: (user: Sentry.User | null): void => client?.setUser(user),
  addBreadcrumb: (breadcrumb: Sentry.Breadcrumb): void => client?.addBreadcrumb(breadcrumb),
  /** Returns the id of the event, or an empty string when nothing is sent. */
  captureException: (...args: Parameters<SentryModule['captureException']>): string =>
    client?.captureException(...args) ?? '',
  captureMessage: (...args: Parameters<SentryModule['captureMessage']>): string =>
    client?.captureMessage(...args) ?? '',
};

export type SentryClient = typeof sentry;
