import type { Translate } from '@/i18n/translation';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { formatWifiBand } from '../../data/wifi/wifi-networks';
import { formatWifiSecurityMode, OPEN_SECURITY_MODE } from '../../data/wifi/wifi-security';

interface WifiNetworkNameProps {
  ssid: string;
  securityMode: number;
  band?: number;
}

export const describeWifiNetwork = (
  t: Translate,
  { securityMode, band }: Omit<WifiNetworkNameProps, 'ssid'>,
) => [formatWifiSecurityMode(t, securityMode), formatWifiBand(band)].filter(Boolean).join(' · ');

export function WifiNetworkName({ ssid, ...network }: WifiNetworkNameProps) {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 gap-0.5">
      <Text size="lg" numberOfLines={1} className="font-medium">
        {ssid}
      </Text>
      <Box className="flex-row items-center gap-1">
        {network.securityMode !== OPEN_SECURITY_MODE && <MyIcon name="lock" size={16} action="auxiliary" />}
        <Text size="sm" numberOfLines={1} className="shrink text-typography-auxiliary">
          {describeWifiNetwork(t, network)}
        </Text>
      </Box>
    </Box>
  );
}
