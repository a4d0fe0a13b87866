import type { ReactNode } from 'react';
import {
  type DevicePageData,
  type DevicePageDataOptions,
  useDevicePageData,
} from '../data/use-device-page-data';
import { DevicePageFallback } from './device-page-fallback';
import { MissingDevicePage } from './missing-device-page';

/** The page data of a device that is there. */
export type ReadyDevicePageData = DevicePageData &
  Required<Pick<DevicePageData, 'deviceInfo' | 'deviceModel'>>;

interface DevicePageDataBoundaryProps extends DevicePageDataOptions {
  deviceId: string;
  /** The title as long as there is no device, unless one of the next two is given. */
  fallbackTitle: string;
  loadingTitle?: string;
  notFoundTitle?: string;
  notFoundMessage: string;
  children: (data: ReadyDevicePageData) => ReactNode;
}

/** Draws a device's page once there is a device to draw. */
export function DevicePageDataBoundary({
  deviceId,
  fallbackTitle,
  loadingTitle = fallbackTitle,
  notFoundTitle,
  notFoundMessage,
  children,
  ...options
}: DevicePageDataBoundaryProps) {
  const data = useDevicePageData(deviceId, options);
  const { deviceInfo, deviceModel } = data;
  if (deviceInfo && deviceModel) return children({ ...data, deviceInfo, deviceModel });
  if (data.isDeviceDetailLoading || data.isDeviceDetailFetching) {
    return <DevicePageFallback title={loadingTitle} loading />;
  }
  return (
    <MissingDevicePage
      title={fallbackTitle}
      notFoundTitle={notFoundTitle}
      notFoundMessage={notFoundMessage}
      error={data.deviceDetailError}
      onRetry={data.refetchDeviceDetail}
    />
  );
}
