import { useForm } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import { InputItem } from '@/ui/form/input-item';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import { useDeleteGateway } from './use-delete-gateway';

interface GatewayDeleteModalProps {
  gatewayId: string;
  sn: string;
  visible: boolean;
  onClose: () => void;
}

/** The user confirms the deletion by typing the serial number. */
export function GatewayDeleteModal({ gatewayId, sn, visible, onClose }: GatewayDeleteModalProps) {
  const { t } = useTranslation();
  const toast = useToast();
  const { control, watch, reset, handleSubmit } = useForm({ defaultValues: { confirmSn: '' } });
  const close = () => {
    reset();
    onClose();
  };
  const { deleteGateway, isDeleting } = useDeleteGateway(gatewayId, close);
  const submit = handleSubmit(async ({ confirmSn }) => {
    if (confirmSn === sn) await deleteGateway();
    else toast.error(t('gateway.detail.snConfirmMismatch'));
  });
  return (
    <Modal
      visible={visible}
      setVisible={close}
      canClose={!isDeleting}
      size="sm"
      keyboardAvoidingStickyView
      title={t('gateway.detail.deleteConfirmTitle')}
      body={
        <Box className="gap-4">
          <Text className="text-typography-secondary">{t('gateway.detail.deleteConfirmDescription')}</Text>
          <InputItem
            control={control}
            name="confirmSn"
            label={t('gateway.detail.snConfirmInputLabel')}
            help={t('gateway.detail.snConfirmHint', { sn })}
            autoFocus
            autoCapitalize="characters"
            autoCorrect={false}
            clearable
            enterKeyHint="done"
            submitBehavior="submit"
            onSubmitEditing={() => void submit()}
          />
        </Box>
      }
      buttons={[
        {
          text: t('gateway.detail.delete'),
          action: 'negative',
          loading: isDeleting,
          disabled: watch('confirmSn') !== sn,
          onPress: () => void submit(),
        },
      ]}
    />
  );
}
