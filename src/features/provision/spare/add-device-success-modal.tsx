import { useEffect } from 'react';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { InputItem } from '@/ui/form/input-item';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import { buildNameRules } from '../profile/name-rules';

interface AddDeviceSuccessModalProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  initialDeviceName: string;
  onConfirm: (name: string) => unknown;
  onSkip: () => void;
  isUpdating: boolean;
}

export function AddDeviceSuccessModal({
  visible,
  setVisible,
  initialDeviceName,
  onConfirm,
  onSkip,
  isUpdating,
}: AddDeviceSuccessModalProps) {
  const { t } = useTranslation();
  const { control, handleSubmit, reset } = useForm({
    mode: 'onChange',
    defaultValues: { deviceName: initialDeviceName },
  });
  useEffect(() => {
    if (visible) reset({ deviceName: initialDeviceName });
  }, [visible, initialDeviceName, reset]);
  const submit = () => void handleSubmit(({ deviceName }) => onConfirm(deviceName))();
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      size="full"
      title={t('device.addSuccess.title')}
      keyboardAvoidingStickyView
      buttons={[
        { text: t('common.buttons.skip'), action: 'default', onPress: onSkip },
        { text: t('common.buttons.confirm'), action: 'primary', loading: isUpdating, onPress: submit },
      ]}
      body={
        <Box className="gap-4">
          <Box className="items-center gap-2">
            <MyIcon name="check-f" size={64} action="success" />
            <Text className="text-center text-typography-secondary">
              {t('device.addSuccess.changeNameTitle')}
            </Text>
          </Box>
          <InputItem
            control={control}
            name="deviceName"
            label={t('common.fields.deviceName')}
            rules={buildNameRules(t)}
            enterKeyHint="done"
            submitBehavior="submit"
            onSubmitEditing={submit}
          />
        </Box>
      }
    />
  );
}
