import { useMutation, useQueryClient } from '@tanstack/react-query';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { DEVICE_DESCRIPTION_MAX_LENGTH, DEVICE_NAME_MAX_LENGTH } from '@/domain/validation/device-limits';
import { useTranslation } from '@/i18n/use-translation';
import { useTextEdit } from '@/ui/dialogs/use-text-edit';
import { useToast } from '@/ui/feedback/use-toast';
import { type GatewayChange, invalidateGatewayQueries, updateGatewayDetail } from '../data/gateway-requests';

export function useGatewayEdits(gatewayId: string, { name = '', description = '' }: GatewayResource) {
  const { t } = useTranslation();
  const toast = useToast();
  const queryClient = useQueryClient();
  const edit = useTextEdit();
  const { mutateAsync } = useMutation({
    mutationFn: (change: GatewayChange) => updateGatewayDetail(gatewayId, change),
  });

  const save = async (change: GatewayChange) => {
    await mutateAsync(change);
    await invalidateGatewayQueries(queryClient, gatewayId);
    toast.success(t('common.messages.updateSuccess'));
  };
  const checkLength = (max: number) => (text: string) =>
    text.trim().length <= max || t('common.validation.maxLength', { max });

  const editName = () =>
    edit.open({
      title: t('gateway.detail.editGatewayName'),
      label: t('gateway.detail.gatewayName'),
      initialValue: name,
      submitText: t('common.buttons.save'),
      inputOptions: { maxLength: DEVICE_NAME_MAX_LENGTH },
      rules: {
        validate: {
          filled: (text) => text.trim() !== '' || t('common.validation.contentRequired'),
          short: checkLength(DEVICE_NAME_MAX_LENGTH),
        },
      },
      onSubmit: (text) => save({ name: text }),
    });

  const editDescription = () =>
    edit.open({
      title: t('gateway.detail.editDescription'),
      label: t('gateway.detail.description'),
      initialValue: description,
      submitText: t('common.buttons.save'),
      inputOptions: { maxLength: DEVICE_DESCRIPTION_MAX_LENGTH, multiline: true },
      rules: { validate: checkLength(DEVICE_DESCRIPTION_MAX_LENGTH) },
      onSubmit: (text) => save({ description: text }),
    });

  return { edit, editName, editDescription };
}
