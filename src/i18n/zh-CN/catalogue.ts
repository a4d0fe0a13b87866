import { app } from './app';
import { auth } from './auth';
import { ble } from './ble';
import { common } from './common';
import { device } from './device';
import { editor } from './editor';
import { error } from './error';
import { event } from './event';
import { gateway } from './gateway';
import { ota } from './ota';
import { template } from './template';
import { wifi } from './wifi';

/** For the Chinese terms to use, see docs/glossary.md. */
export const zhCN = {
  ...app,
  ...auth,
  ...ble,
  ...common,
  ...device,
  ...editor,
  ...error,
  ...event,
  ...gateway,
  ...ota,
  ...template,
  ...wifi,
};
