import { Image } from 'expo-image';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Size } from '@/core/helpers/fit-into';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';

interface SendImageConfirmModalProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  imageUri?: string;
  resolution?: Size;
  onConfirm: () => void;
  /** Also called when the user dismisses the modal. */
  onCancel: () => void;
  /** True during the upload. The modal can't be closed then. */
  isLoading: boolean;
}

export function SendImageConfirmModal({
  visible,
  setVisible,
  imageUri,
  resolution,
  onConfirm,
  onCancel,
  isLoading,
}: SendImageConfirmModalProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const aspectRatio = resolution?.height ? resolution.width / resolution.height : 16 / 9;
  const maxHeight = Math.max(180, Math.min(420, Math.floor((height - top - bottom) * 0.45)));
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      onClose={onCancel}
      canClose={!isLoading}
      dragToClose
      title={t('device.image.confirmTitle')}
      body={
        <Box className="gap-3">
          {imageUri && (
            <Box className="rounded-xl bg-gray-300 p-1">
              <Box className="w-full" style={{ aspectRatio, maxHeight }}>
                <Image
                  source={imageUri}
                  contentFit="contain"
                  cachePolicy="none"
                  style={[styles.paper, { aspectRatio }]}
                />
              </Box>
            </Box>
          )}
          <Text size="sm" className="text-center text-typography-auxiliary">
            {t('device.image.confirmHint')}
          </Text>
        </Box>
      }
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', disabled: isLoading, onPress: onCancel },
        { text: t('common.buttons.confirm'), action: 'primary', loading: isLoading, onPress: onConfirm },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  /** Transparent parts of the picture are white on the device. */
  paper: { height: '100%', alignSelf: 'center', borderRadius: 6, backgroundColor: '#fff' },
});
