import { useHttpErrorHandler } from '@/shell/queries/use-http-error-handler';
import { useManualRefresh } from '@/shell/queries/use-manual-refresh';
import type { DevicePageData } from './use-device-page-data';

export function useDeviceRefresh(refetchDeviceDetail: DevicePageData['refetchDeviceDetail']) {
  const { handleError } = useHttpErrorHandler();
  return useManualRefresh(async () => {
    try {
      await refetchDeviceDetail({ throwOnError: true });
    } catch (error) {
      handleError(error);
    }
  });
}
