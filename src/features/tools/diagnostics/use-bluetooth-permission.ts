import { useEffect, useState } from 'react';
import { Logger } from '@/core/log/logger';
import { lookup } from '@/domain/lookup';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { bleAccess } from '@/platform/ble-access';

const log = Logger.extend('DiagnosticsPage');

const textKeys: Record<string, TextKey> = {
  granted: 'app.diagnostics.permission.granted',
  denied: 'app.diagnostics.permission.denied',
  blocked: 'app.diagnostics.permission.blocked',
  unavailable: 'app.diagnostics.permission.unavailable',
  limited: 'app.diagnostics.permission.limited',
  checking: 'app.diagnostics.permission.checking',
};

/** Returns the translated status of the permission to connect to devices. */
export function useBluetoothPermission(): string {
  const { t } = useTranslation();
  const [status, setStatus] = useState('checking');
  useEffect(() => {
    bleAccess.checkPermissions().then(
      ([, , connect]) => connect && setStatus(connect),
      (error) => log.error('Failed to check permissions', error),
    );
  }, []);
  const key = lookup(textKeys, status);
  return key ? t(key) : status;
}
