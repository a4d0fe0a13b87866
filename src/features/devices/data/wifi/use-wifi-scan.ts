import { useEffect, useRef, useState } from 'react';
import { Logger } from '@/core/log/logger';
import { WIFI_SCAN_FAILURES } from '@/device-ops/actions/ble-wifi-scan-action';
import { DeviceManager } from '@/device-ops/wiring';
import type { ScannedWifiItem } from '@/domain/device/device-info';
import { normalizeOptionalStringParam } from '@/domain/validation/optional-string';
import { useTranslation } from '@/i18n/use-translation';
import { normalizeDeviceError } from '@/nearby/normalize-device-error';
import { useToast } from '@/ui/feedback/use-toast';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';

const logger = Logger.extend('useWiFiScan');

/** What a failure says to people, if anything. */
function readMessage(failure: unknown): string | undefined {
  const { message } = normalizeDeviceError(failure, '');
  return Object.values(WIFI_SCAN_FAILURES).includes(message) ? undefined : message;
}

/** Lets a connected device look for the WiFi networks around it. */
export function useWiFiScan({ peripheralId }: { peripheralId?: string } = {}) {
  const { t } = useTranslation();
  const toast = useToast();
  const [scannedWiFiList, setScannedWiFiList] = useState<ScannedWifiItem[]>([]);
  const [isScanning, setIsScanning] = useState(false);
  /** The scan that the user waits for. One that was given up goes on, and changes nothing but the list. */
  const awaited = useRef<object>(undefined);

  const stopScan = useStableCallback(() => {
    awaited.current = undefined;
    setIsScanning(false);
  });

  const startScan = useStableCallback(async (): Promise<void> => {
    if (awaited.current) return;
    const scan = {};
    awaited.current = scan;
    setIsScanning(true);
    try {
      const { scannedWifi } = await DeviceManager.scanWiFi(normalizeOptionalStringParam(peripheralId));
      setScannedWiFiList(scannedWifi);
    } catch (error) {
      logger.warn('WiFi scan failed', error);
      if (awaited.current === scan) toast.error(readMessage(error) || t('wifi.errors.scanFailed'));
    } finally {
      if (awaited.current === scan) stopScan();
    }
  });

  useEffect(() => stopScan, [stopScan]);

  return { isScanning, startScan, stopScan, scannedWiFiList };
}
