import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Header } from '@/ui/widgets/header';

/** Replaces the last step while the id of the new device or gateway is missing. */
export function ProfileWaitingView({ onBack }: { onBack: () => void }) {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('device.add.title')} onBack={onBack} />
      <Box className="flex-1 items-center justify-center px-8">
        <Text className="text-center text-typography-secondary">{t('device.add.pleaseWait')}</Text>
      </Box>
    </Box>
  );
}
