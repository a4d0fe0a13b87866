import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { Header } from '@/ui/widgets/header';
import { PageScrollView } from '@/ui/widgets/page-scroll-view';
import { useUserInfo } from '../data/use-user-info';
import { DeleteAccountItem } from './delete-account-item';
import { UserAvatar } from './user-avatar';
import { UsernameItem } from './username-item';

export function ProfileSettingsPage() {
  const { t } = useTranslation();
  const router = useRouter();
  const { user, userName, userEmail, avatarUrl, avatarFallbackText, refetch, updateUsername } = useUserInfo();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('app.profile.settings')} />
      <PageScrollView contentContainerClassName="gap-3">
        <List>
          <ListItem
            label={t('app.profile.avatar')}
            arrow
            border
            onPress={() => router.navigate('/edit-avatar')}
          >
            <UserAvatar
              size="sm"
              avatarUrl={avatarUrl}
              fallbackText={avatarFallbackText}
              onError={() => void refetch()}
            />
          </ListItem>
          <UsernameItem userName={userName} username={user?.username} onSave={updateUsername} />
          <ListItem
            label={t('common.fields.email')}
            arrow
            border
            dynamicWidth="right"
            rightMaxWidth={75}
            onPress={() => router.navigate('/change-email')}
          >
            {userEmail}
          </ListItem>
          <ListItem
            label={t('auth.changePassword.title')}
            arrow
            onPress={() => router.navigate('/change-password')}
          />
        </List>
        <DeleteAccountItem />
      </PageScrollView>
    </Box>
  );
}
