import { useDevicesStore } from '@/core/stores/devices-store';
import type { BaseDeviceModel } from '@/device-model/base-device-model';
import { DEVICE_DESCRIPTION_MAX_LENGTH } from '@/domain/validation/device-limits';
import { useTranslation } from '@/i18n/use-translation';
import { useTextEdit } from '@/ui/dialogs/use-text-edit';
import { useToast } from '@/ui/feedback/use-toast';
import { useUpdateDevice } from '../data/use-update-device';

/** Fits on one line next to the label. Names that were entered while adding a device may be longer. */
const NAME_MAX_LENGTH = 16;

const isNameOfAnother = (name: string, sn?: string) =>
  useDevicesStore.getState().devices.some((device) => device.sn !== sn && device.name === name);

/** State of the dialog for editing a device's name or description. */
export function useDeviceEdits(deviceId: string, { sn, name = '', description = '' }: BaseDeviceModel) {
  const { t } = useTranslation();
  const toast = useToast();
  const edit = useTextEdit();
  const { updateDevice } = useUpdateDevice(deviceId);

  const checkLength = (max: number) => (text: string) =>
    text.length <= max || t('common.validation.maxLength', { max });

  const editName = () =>
    edit.open({
      title: t('common.fields.deviceName'),
      label: t('common.fields.deviceName'),
      initialValue: name,
      inputOptions: { maxLength: NAME_MAX_LENGTH },
      rules: {
        validate: {
          filled: (text) => text.trim() !== '' || t('common.validation.contentRequired'),
          free: (text) => !isNameOfAnother(text, sn) || t('device.messages.nameExists'),
          short: checkLength(NAME_MAX_LENGTH),
        },
      },
      onSubmit: async (text) => {
        await updateDevice({ name: text });
        toast.success(t('device.messages.nameUpdated'));
      },
    });

  const editDescription = () =>
    edit.open({
      title: t('common.fields.description'),
      label: t('common.fields.description'),
      initialValue: description,
      inputOptions: { maxLength: DEVICE_DESCRIPTION_MAX_LENGTH, multiline: true },
      rules: { validate: checkLength(DEVICE_DESCRIPTION_MAX_LENGTH) },
      onSubmit: async (text) => {
        await updateDevice({ description: text });
        toast.success(t('device.messages.descriptionUpdated'));
      },
    });

  return { edit, editName, editDescription };
}
