import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '../feedback/haptic-button';
import { HapticPressable } from '../feedback/haptic-pressable';
import { Box } from '../kit/box';
import { ButtonSpinner, ButtonText } from '../kit/button';
import { Text } from '../kit/text';
import { ModalRoot } from '../modal/modal-root';
import { SystemBars } from '../widgets/system-bars';

interface CropPageProps {
  confirmText: string;
  /** Replaces `confirmText` while the picture is being cropped. */
  processingText: string;
  isProcessing: boolean;
  /** An instruction, or a temporary message about a change. */
  notice?: string;
  onCancel: () => void;
  onConfirm: () => void;
  /** Controls for the frame's shape. */
  footer?: ReactNode;
  children: ReactNode;
}

/** Full-screen page for cropping a picture. It is dark in both themes. */
export function CropPage({
  confirmText,
  processingText,
  isProcessing,
  notice,
  onCancel,
  onConfirm,
  footer,
  children,
}: CropPageProps) {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ModalRoot
      onClose={onCancel}
      size="full"
      placement="center"
      className="items-stretch p-0"
      aria-label={t('device.image.cropTitle')}
    >
      <SystemBars style="light" />
      <Box className="flex-1 bg-background-dark" style={{ paddingTop: top, paddingBottom: bottom }}>
        <Box className="h-14 flex-row items-center justify-between px-4">
          <HapticPressable hitSlop={8} className="h-10 justify-center active:opacity-70" onPress={onCancel}>
            <Text className="text-typography-white">{t('common.buttons.cancel')}</Text>
          </HapticPressable>
          <HapticButton
            size="lg"
            isDisabled={isProcessing}
            aria-busy={isProcessing}
            className="h-10"
            onPress={onConfirm}
          >
            {isProcessing && <ButtonSpinner />}
            <ButtonText>{isProcessing ? processingText : confirmText}</ButtonText>
          </HapticButton>
        </Box>
        {children}
        {footer}
        {notice !== undefined && (
          <Box
            pointerEvents="none"
            className="absolute inset-x-0 z-10 items-center"
            style={{ top: top + 56 }}
          >
            <Box className="h-9 justify-center rounded-full bg-constant-base px-4">
              <Text size="sm" aria-live="polite" className="font-medium text-typography-white">
                {notice}
              </Text>
            </Box>
          </Box>
        )}
      </Box>
    </ModalRoot>
  );
}
