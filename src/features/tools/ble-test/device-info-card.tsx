import { type BlePeripheral, getPeripheralName } from '@/ble/ble-peripheral';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';

interface DeviceInfoCardProps {
  peripheral?: BlePeripheral | null;
  onGoToScan?: () => void;
}

const UNKNOWN = '--';

export function DeviceInfoCard({ peripheral, onGoToScan }: DeviceInfoCardProps) {
  return (
    <Box className="gap-3 rounded-2xl border border-outline-100 bg-background-500 p-[15px]">
      <Box className="flex-row items-center gap-3">
        <Text numberOfLines={1} className="flex-1 font-semibold">
          {(peripheral && getPeripheralName(peripheral)) ?? UNKNOWN}
        </Text>
        {typeof peripheral?.signal === 'number' && <SignalBarsIcon level={peripheral.signal} size="xl" />}
      </Box>
      {peripheral?.connected ? <Rssi value={peripheral.rssi} /> : <NotConnected onGoToScan={onGoToScan} />}
    </Box>
  );
}

function Rssi({ value }: { value?: number | null }) {
  const { t } = useTranslation();
  return (
    <Box>
      <Text size="sm" className="text-typography-auxiliary">
        {t('app.bleTest.rssi')}
      </Text>
      <Box className="flex-row items-baseline gap-1.5">
        <Text className="text-h1 font-bold tabular-nums">{value || UNKNOWN}</Text>
        <Text className="text-typography-secondary">dBm</Text>
      </Box>
    </Box>
  );
}

function NotConnected({ onGoToScan }: Pick<DeviceInfoCardProps, 'onGoToScan'>) {
  const { t } = useTranslation();
  return (
    <>
      <Text className="text-typography-secondary">{t('app.bleTest.notConnected')}</Text>
      {onGoToScan && (
        <HapticButton size="lg" className="min-h-12" onPress={onGoToScan}>
          <ButtonText className="shrink text-center">{t('app.bleTest.goToConnect')}</ButtonText>
        </HapticButton>
      )}
    </>
  );
}
