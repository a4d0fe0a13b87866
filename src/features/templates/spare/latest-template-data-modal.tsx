import type { Size } from '@/core/helpers/fit-into';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import { OptimizedImage } from '@/ui/pictures/optimized-image';
import { usePageWidth } from '@/ui/widgets/use-page-width';

interface LatestTemplateDataModalProps {
  /** Picture of the unfinished template. */
  uri?: string;
  templateSize: Size;
  visible: boolean;
  setVisible: (visible: boolean) => void;
  onClose?: () => void;
  onCancel?: () => void;
  onConfirm?: () => void;
}

/** Left and right padding of the modal and the frame. */
const SIDES = 50;

/** Asks whether to continue editing an unfinished template. */
export function LatestTemplateDataModal(props: LatestTemplateDataModalProps) {
  const { uri, templateSize, visible, setVisible, onClose, onCancel, onConfirm } = props;
  const { t } = useTranslation();
  const width = usePageWidth() - SIDES;
  const thenHide = (act?: () => void) => () => {
    act?.();
    setVisible(false);
  };
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      onClose={onClose}
      placement="bottom"
      dragToClose
      title={t('template.operations.existingData')}
      body={
        <Box className="items-center gap-4 pb-14">
          <Text className="self-stretch">{t('template.operations.continueEditing')}</Text>
          <Box className="rounded-xl bg-gray-300 p-1">
            <OptimizedImage
              testID="latest-template"
              uri={uri}
              style={{ width, height: (width * templateSize.height) / templateSize.width, borderRadius: 4 }}
            />
          </Box>
        </Box>
      }
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: thenHide(onCancel) },
        { text: t('common.buttons.confirm'), action: 'primary', onPress: thenHide(onConfirm) },
      ]}
    />
  );
}
