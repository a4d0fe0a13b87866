import { useTranslation } from '@/i18n/use-translation';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { ProgressBar } from '@/ui/widgets/progress-bar';
import { RoundBadge } from './round-badge';

interface UpgradeProgressProps {
  variant: 'download' | 'transfer' | 'waiting';
  title: string;
  description: string;
  /** Percentage. Ignored for `waiting`. */
  progress?: number;
  notice?: string;
  tips?: readonly string[];
}

const badges = {
  download: { icon: 'download', tone: 'success' },
  transfer: { icon: 'send', tone: 'success' },
  waiting: { icon: 'clock', tone: 'warning' },
} as const;

export function UpgradeProgress({
  variant,
  title,
  description,
  progress = 0,
  notice,
  tips = [],
}: UpgradeProgressProps) {
  return (
    <Box className="gap-4 px-4 pt-2">
      <Box className="rounded-2xl border border-outline-100 bg-background-500 p-[23px]">
        <Box className="items-center" aria-live="polite">
          <RoundBadge {...badges[variant]} />
          <Text size="xl" className="mt-4 text-center font-semibold">
            {title}
          </Text>
          <Text size="md" className="mt-1 text-center text-typography-auxiliary">
            {description}
          </Text>
        </Box>
        {variant === 'waiting' ? (
          <Box className="mt-6 items-center">
            <Loading size={60} />
          </Box>
        ) : (
          <Progress progress={progress} />
        )}
      </Box>
      {notice ? (
        <Box className="rounded-2xl bg-warning-50 p-4">
          <Text size="md" className="text-center">
            {notice}
          </Text>
        </Box>
      ) : null}
      {tips.length > 0 && (
        <Box className="gap-2 rounded-2xl border border-outline-100 bg-background-500 p-[15px]">
          {tips.map((tip) => (
            <Box key={tip} className="flex-row gap-2">
              <Text size="md" className="text-typography-secondary">
                •
              </Text>
              <Text size="md" className="flex-1 text-typography-secondary">
                {tip}
              </Text>
            </Box>
          ))}
        </Box>
      )}
    </Box>
  );
}

function Progress({ progress }: { progress: number }) {
  const { t } = useTranslation();
  const percent = Math.min(100, Math.max(0, progress));
  return (
    <Box className="mt-6 gap-2">
      <Box className="flex-row items-baseline justify-between">
        <Text size="md" className="text-typography-secondary">
          {t('device.upgrade.progressLabel')}
        </Text>
        <Text className="text-h2 font-bold tabular-nums">{`${percent}%`}</Text>
      </Box>
      <ProgressBar
        label={t('device.upgrade.progressLabel')}
        percent={percent}
        fillClassName="bg-success-normal"
      />
    </Box>
  );
}
