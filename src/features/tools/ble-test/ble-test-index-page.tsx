import { type Href, useRouter } from 'expo-router';
import type { ComponentProps } from 'react';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { RefreshableScrollView } from '@/ui/list/refreshable-scroll-view';
import { Header } from '@/ui/widgets/header';
import { DeviceInfoCard } from './device-info-card';
import { useConnectedSnapshot } from './use-connected-snapshot';

interface TestItem {
  id: string;
  title: TextKey;
  description: TextKey;
  icon: ComponentProps<typeof FeatherIcon>['name'];
  href: Href;
}

const testItems: readonly TestItem[] = [
  {
    id: 'transmission-stability',
    title: 'app.bleTest.transmissionStability',
    description: 'app.bleTest.transmissionStabilityDesc',
    icon: 'activity',
    href: '/transmission-stability',
  },
];

export function BleTestIndexPage() {
  const { t } = useTranslation();
  const router = useRouter();
  const { peripheral, isRefreshing, refresh } = useConnectedSnapshot();
  const connect = () =>
    router.navigate({ pathname: '/add-device', params: { returnTo: '/ble-test', connectOnly: 'true' } });
  return (
    <Box className="flex-1 bg-base-bg">
      <Header />
      <RefreshableScrollView isRefreshing={isRefreshing} onRefresh={refresh}>
        <DeviceInfoCard peripheral={peripheral} onGoToScan={connect} />
        <List title={t('app.bleTest.testItems')}>
          {testItems.map(({ id, title, description, icon, href }, index) => (
            <ListItem
              key={id}
              label={t(title)}
              description={t(description)}
              icon={<FeatherIcon name={icon} size="xl" action="primary" />}
              dynamicWidth="left"
              leftMaxWidth={85}
              arrow
              border={index < testItems.length - 1}
              onPress={() => router.navigate(href)}
            />
          ))}
        </List>
      </RefreshableScrollView>
    </Box>
  );
}
