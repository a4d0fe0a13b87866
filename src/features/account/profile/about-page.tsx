import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { Header } from '@/ui/widgets/header';
import { EXTERNAL_LINKS, openExternalLink } from '../external-links';

const pages = [
  { label: 'app.about.contactUs', icon: 'feedback', url: EXTERNAL_LINKS.CONTACT_US },
  { label: 'app.privacyPolicy', icon: 'view-list', url: EXTERNAL_LINKS.PRIVACY_POLICY },
  { label: 'app.termsOfUse', icon: 'list', url: EXTERNAL_LINKS.TERMS_OF_USE },
] as const;

export function AboutPage() {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('app.about.title')} />
      <Box className="px-4 pt-2">
        <List>
          {pages.map(({ label, icon, url }, index) => (
            <ListItem
              key={label}
              label={t(label)}
              icon={<MyIcon name={icon} size="xl" />}
              arrow
              border={index < pages.length - 1}
              onPress={() => void openExternalLink(url)}
            />
          ))}
        </List>
      </Box>
    </Box>
  );
}
