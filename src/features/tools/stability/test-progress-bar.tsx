import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { ProgressBar } from '@/ui/widgets/progress-bar';

interface TestProgressBarProps {
  current: number;
  total: number;
  failed: number;
}

export function TestProgressBar({ current, total, failed }: TestProgressBarProps) {
  const { t } = useTranslation();
  const percent = total > 0 ? (current / total) * 100 : 0;
  return (
    <Box className="gap-2">
      <Box className="flex-row justify-between">
        <Text size="md" className="text-typography-secondary tabular-nums">
          {t('common.format.labelled', { label: t('app.bleTest.progress'), value: `${current}/${total}` })}
        </Text>
        <Text size="md" className="text-error-600 tabular-nums">
          {t('common.format.labelled', { label: t('common.status.failed'), value: failed })}
        </Text>
      </Box>
      <ProgressBar label={t('app.bleTest.progress')} percent={percent} />
    </Box>
  );
}
