import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { AntDesignIcon } from '@/ui/icons/ant-design-icon';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { MyIcon } from '@/ui/icons/my-icon';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';

interface ProfileLink {
  label: TextKey;
  icon: ReactNode;
  href: Href;
}

export const managementLinks: readonly ProfileLink[] = [
  { label: 'app.profile.gateway', icon: <MyIcon name="gateway-signal" size="xl" />, href: '/gateway' },
  {
    label: 'app.profile.networkManagement',
    icon: <MyIcon name="hcho" size="xl" />,
    href: '/network-management',
  },
  { label: 'app.profile.firmware', icon: <MyIcon name="update" size="xl" />, href: '/ota' },
  { label: 'app.profile.events', icon: <MyIcon name="chat" size="xl" />, href: '/events' },
];

const diagnostics: ProfileLink = {
  label: 'app.diagnostics.title',
  icon: <MyIcon name="life" size="xl" />,
  href: '/diagnostics',
};

const developerTools: readonly ProfileLink[] = [
  { label: 'app.bleTest.title', icon: <FeatherIcon name="bluetooth" size="xl" />, href: '/ble-test' },
  {
    label: 'app.ppiCalculator.title',
    icon: <AntDesignIcon name="calculator" size="xl" />,
    href: '/ppi-calculator',
  },
];

const about: ProfileLink = {
  label: 'app.about.title',
  icon: <MyIcon name="view-list" size="xl" />,
  href: '/about',
};

export const getToolLinks = (developerMode: boolean): readonly ProfileLink[] =>
  developerMode ? [diagnostics, ...developerTools, about] : [diagnostics, about];

interface LinkListProps {
  links: readonly ProfileLink[];
  /** Content on the right of a row, keyed by its `href`. */
  badges?: Partial<Record<string, ReactNode>>;
}

export function LinkList({ links, badges = {} }: LinkListProps) {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <List>
      {links.map(({ label, icon, href }, index) => (
        <ListItem
          key={label}
          label={t(label)}
          icon={icon}
          arrow
          border={index < links.length - 1}
          onPress={() => router.navigate(href)}
        >
          {badges[String(href)]}
        </ListItem>
      ))}
    </List>
  );
}
