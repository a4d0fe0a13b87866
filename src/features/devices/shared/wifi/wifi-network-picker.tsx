import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { ListEmpty } from '@/ui/list/list-empty';
import { RefreshControl } from '@/ui/list/refresh-control';
import { buildWifiKey, DEFAULT_VISIBLE_WIFI_HISTORY_COUNT } from '../../data/wifi/wifi-networks';
import { ManualWifiDialog } from './manual-wifi-dialog';
import type { WiFiNetworkPickerState } from './use-wifi-network-picker';
import { WiFiNetworkPickerItem } from './wifi-network-picker-item';

interface WiFiNetworkPickerProps {
  picker: WiFiNetworkPickerState;
  contentContainerClassName?: string;
  scanningTestID?: string;
  scannedItemTestIDPrefix?: string;
}

export function WiFiNetworkPicker({
  picker,
  contentContainerClassName,
  scanningTestID,
  scannedItemTestIDPrefix = 'wifi-network',
}: WiFiNetworkPickerProps) {
  const { t } = useTranslation();
  const { isScanning, otherScannedWiFiList } = picker;
  const hasSaved = !isScanning && picker.visibleSavedNetworkItems.length > 0;
  const hasOthers = otherScannedWiFiList.length > 0;
  const hasToggle = hasSaved && picker.wifiHistory.length > DEFAULT_VISIBLE_WIFI_HISTORY_COUNT;
  return (
    <>
      <ScrollView
        className="flex-1"
        contentContainerClassName={cn('grow gap-4 px-4 pt-2 pb-4', contentContainerClassName)}
        refreshControl={<RefreshControl refreshing={isScanning} onRefresh={picker.startScan} />}
      >
        {isScanning && <WiFiScanningHint testID={scanningTestID} />}
        {hasSaved && <SavedNetworks picker={picker} />}
        {hasToggle && <HistoryToggle picker={picker} />}
        {hasSaved && hasOthers && !hasToggle && <Box className={line} />}
        {hasOthers && (
          <Section title={t(hasSaved ? 'device.add.wifiScan.title' : 'device.add.wifiScan.availableTitle')}>
            {otherScannedWiFiList.map((item, index) => (
              <WiFiNetworkPickerItem
                key={buildWifiKey(item.ssid, item.security_mode)}
                testID={`${scannedItemTestIDPrefix}-${index}`}
                ssid={item.ssid}
                securityMode={item.security_mode}
                band={item.band}
                rssi={item.rssi}
                onPress={() => picker.handleWiFiPress(item)}
              />
            ))}
          </Section>
        )}
        <ListEmpty isEmpty={!isScanning && !hasSaved && !hasOthers} message={t('wifi.list.empty')} centered />
      </ScrollView>
      <ManualWifiDialog picker={picker} />
    </>
  );
}

const line = 'h-px bg-outline-100';

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box className="gap-2">
    <Text role="heading" size="sm" className="font-medium text-typography-auxiliary">
      {title}
    </Text>
    {children}
  </Box>
);

export function WiFiScanningHint({ testID }: { testID?: string }) {
  const { t } = useTranslation();
  return (
    <Box testID={testID} aria-live="polite" className="items-center gap-1 py-6">
      <Loading size={32} />
      <Text size="lg" className="mt-2 text-center font-medium">
        {t('device.add.wifiScan.scanningTitle')}
      </Text>
      <Text size="sm" className="text-center text-typography-auxiliary">
        {t('device.add.wifiScan.scanningDesc')}
      </Text>
    </Box>
  );
}

function SavedNetworks({ picker }: { picker: WiFiNetworkPickerState }) {
  const { t } = useTranslation();
  return (
    <Section title={t('device.add.wifiHistory.title')}>
      {picker.visibleSavedNetworkItems.map((item) => (
        <WiFiNetworkPickerItem
          key={item.historyKey}
          ssid={item.entry.ssid}
          securityMode={item.entry.securityMode}
          band={item.isScanned ? item.wifi.band : undefined}
          rssi={item.isScanned ? item.wifi.rssi : undefined}
          onPress={() => picker.handleHistoryPress(item)}
        />
      ))}
    </Section>
  );
}

/** Replaces the line between the saved and the other networks. */
function HistoryToggle({ picker }: { picker: WiFiNetworkPickerState }) {
  const { t } = useTranslation();
  const { isHistoryExpanded, setIsHistoryExpanded } = picker;
  return (
    <Box className="-my-2 h-12 flex-row items-center gap-3">
      <Box className={cn(line, 'flex-1')} />
      <HapticPressable
        aria-expanded={isHistoryExpanded}
        hitSlop={12}
        onPress={() => setIsHistoryExpanded(!isHistoryExpanded)}
      >
        <Text size="md" className="font-medium text-primary-600">
          {t(isHistoryExpanded ? 'device.add.wifiHistory.packUp' : 'device.add.wifiHistory.showMore')}
        </Text>
      </HapticPressable>
      <Box className={cn(line, 'flex-1')} />
    </Box>
  );
}
