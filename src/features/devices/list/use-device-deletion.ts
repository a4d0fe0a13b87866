import { useState } from 'react';
import { resolveBatchDeleteSucceededDeviceIds } from '@/domain/device/batch-delete';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import { useBatchDeleteDevices } from '../data/use-batch-delete-devices';

interface Selection {
  selectedKeys: readonly (string | number)[];
  removeSelectedKeys: (keys: readonly string[]) => void;
  exitSelection: () => void;
}

/** Deletes the selected devices when the user has confirmed it; those that stay on the server stay selected. */
export function useDeviceDeletion({ selectedKeys, removeSelectedKeys, exitSelection }: Selection) {
  const { t } = useTranslation();
  const toast = useToast();
  const { deleteDevices, isDeleting } = useBatchDeleteDevices();
  const [isConfirming, setIsConfirming] = useState(false);
  // The selection empties while the sheet that names its size is still on screen.
  const [confirmedCount, setConfirmedCount] = useState(0);

  function ask() {
    setConfirmedCount(selectedKeys.length);
    setIsConfirming(true);
  }

  async function confirm() {
    const deviceIds = selectedKeys.map(String);
    try {
      const reply = await deleteDevices(deviceIds);
      const deletedIds = resolveBatchDeleteSucceededDeviceIds(reply);
      const failedCount = reply?.results?.failed ?? deviceIds.length - deletedIds.length;
      if (deletedIds.length > 0) toast.success(t('common.messages.deleteSuccess'));
      if (failedCount > 0) toast.error(t('device.messages.deleteFailed'));
      setIsConfirming(false);
      if (failedCount > 0) removeSelectedKeys(deletedIds);
      else exitSelection();
    } catch (error) {
      // A refused request arrives as a plain record, and its message has been shown already.
      const ownMessage = error instanceof Error ? error.message : '';
      toast.error(ownMessage || t('device.messages.deleteFailed'));
    }
  }

  return { ask, confirm, cancel: () => setIsConfirming(false), isConfirming, isDeleting, confirmedCount };
}
