import type * as Sentry from '@sentry/react-native';

type SentryModule = typeof Sentry;

/** What an event is made from. The library has no name for it. */
export type EventHint = Parameters<NonNullable<Sentry.ReactNativeOptions['beforeSend']>>[1];

let client: SentryModule | undefined;

/** The crash-reporting service. Its library is large, so it's loaded only by a build that has a place to report to. */
export const sentry = {
  init(options: Sentry.ReactNativeOptions): void {
    const loaded: SentryModule = require('@sentry/react-native');
    loaded.init(options);
    client = loaded;
  },
  setTag: (name: string, value: string): void => client?.setTag(name, value),
  setUser: (user: Sentry.User | null): void => client?.setUser(user),
  addBreadcrumb: (breadcrumb: Sentry.Breadcrumb): void => client?.addBreadcrumb(breadcrumb),
  /** Gives the event's id, as `captureMessage` does; an empty text when nothing is sent. */
  captureException: (...args: Parameters<SentryModule['captureException']>): string =>
    client?.captureException(...args) ?? '',
  captureMessage: (...args: Parameters<SentryModule['captureMessage']>): string =>
    client?.captureMessage(...args) ?? '',
};

export type SentryClient = typeof sentry;
