import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import type { useCameraAccess } from './use-camera-access';

/** Explains why the app needs the camera, before the phone asks for the permission. */
export function CameraQuestion({ access }: { access: ReturnType<typeof useCameraAccess> }) {
  const { t } = useTranslation();
  return (
    <Modal
      visible={access.isQuestionOpen}
      setVisible={access.refuse}
      title={t('device.add.scan.permissionTitle')}
      body={t('device.add.scan.permissionDesc')}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: access.refuse },
        {
          text: t('device.add.scan.permissionAllow'),
          action: 'primary',
          loading: access.isAsking,
          onPress: access.allow,
        },
      ]}
    />
  );
}
