import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';

interface TestStatsCardProps {
  /** Bars, 0 to 3. */
  signal: number;
  /** dBm, or 0 if unknown. */
  rssi: number;
  /** Percent. */
  successRate: number;
}

const MOST_BARS = 3;

export function TestStatsCard({ signal, rssi, successRate }: TestStatsCardProps) {
  const { t } = useTranslation();
  const bars = Math.min(MOST_BARS, Math.max(0, Math.round(signal)));
  return (
    <Box className="flex-row rounded-2xl border border-outline-100 bg-background-500 py-[15px]">
      <Figure
        icon={<SignalBarsIcon level={bars} size="xl" />}
        label={t('app.bleTest.averageRssi')}
        value={rssi === 0 ? '-' : String(Math.round(rssi))}
      />
      <Box className="w-px bg-border-base" />
      <Figure
        icon={<FeatherIcon name="trending-up" size="xl" action="primary" />}
        label={t('app.bleTest.successRate')}
        value={`${successRate.toFixed(1)}%`}
      />
    </Box>
  );
}

const Figure = ({ icon, label, value }: { icon: ReactNode; label: string; value: string }) => (
  <Box className="flex-1 items-center gap-1 px-2">
    {icon}
    <Text size="sm" className="text-center text-typography-auxiliary">
      {label}
    </Text>
    <Text size="xl" className="font-semibold tabular-nums">
      {value}
    </Text>
  </Box>
);
