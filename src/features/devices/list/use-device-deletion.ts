import { resolveBatchDeleteSucceededDeviceIds } from '@/domain/device/batch-delete';
import { useTranslation } from '@/i18n/use-translation';
import { useBatchDeletion } from '@/ui/selection/use-batch-deletion';
import { useBatchDeleteDevices } from '../data/use-batch-delete-devices';

export function useDeviceDeletion(selection: Parameters<typeof useBatchDeletion>[0]) {
  const { t } = useTranslation();
  const { deleteDevices } = useBatchDeleteDevices();
  return useBatchDeletion(selection, {
    deleteItems: async (deviceIds) => {
      const reply = await deleteDevices(deviceIds);
      const deletedIds = resolveBatchDeleteSucceededDeviceIds(reply);
      return { deletedIds, failedCount: reply?.results?.failed ?? deviceIds.length - deletedIds.length };
    },
    failureText: t('device.messages.deleteFailed'),
    // A failed request rejects with a plain object. The global error handler has already shown its message.
    getFailureMessage: (error) => (error instanceof Error ? error.message : undefined),
  });
}
