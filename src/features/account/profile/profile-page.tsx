import { useRouter } from 'expo-router';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppStore } from '@/core/stores/app-store';
import { useEventUnreadCount } from '@/features/events/data/use-event-unread-count';
import { useRetryOnReturn } from '@/shell/queries/use-retry-on-return';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { getTabBarLift, TAB_BAR_CONTENT_BOTTOM_INSET } from '@/ui/tab-bar/tab-bar-layout';
import { useScrollEvent } from '@/ui/tab-bar/use-scroll-event';
import { useHeaderStyle } from '@/ui/widgets/use-header-style';
import { useUserInfo } from '../data/use-user-info';
import { LogoutItem } from './logout-item';
import { PreferenceList } from './preference-list';
import { getToolLinks, LinkList, managementLinks } from './profile-rows';
import { UserInfoCard } from './user-info-card';

export function ProfilePage() {
  const router = useRouter();
  const { headerTop } = useHeaderStyle();
  const { bottom } = useSafeAreaInsets();
  const { animatedScrollHandler } = useScrollEvent();
  const { userName, userEmail, avatarUrl, avatarFallbackText, isLoading, error, user, refetch } =
    useUserInfo();
  useRetryOnReturn(!!error && !user, refetch);
  const { badgeText } = useEventUnreadCount();
  const developerMode = useAppStore((settings) => settings.developerMode);
  return (
    <Animated.ScrollView
      className="flex-1 bg-base-bg"
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={animatedScrollHandler}
      contentContainerStyle={{
        paddingTop: headerTop,
        paddingBottom: TAB_BAR_CONTENT_BOTTOM_INSET + getTabBarLift(bottom),
      }}
    >
      <Box className="gap-3 px-4 pt-2">
        <UserInfoCard
          username={userName}
          email={userEmail}
          avatarUrl={avatarUrl}
          avatarFallbackText={avatarFallbackText}
          isLoading={isLoading}
          onPress={() => router.navigate('/profile-settings')}
          onAvatarPress={() => router.navigate('/edit-avatar')}
          // The avatar may have a new URL.
          onAvatarError={() => void refetch()}
        />
        <LinkList
          links={managementLinks}
          badges={{ '/events': badgeText && <UnreadBadge text={badgeText} /> }}
        />
        <PreferenceList />
        <LinkList links={getToolLinks(developerMode)} />
        <LogoutItem />
      </Box>
    </Animated.ScrollView>
  );
}

const UnreadBadge = ({ text }: { text: string }) => (
  <Box className="h-5 min-w-5 items-center justify-center rounded-full bg-indicator-error px-1.5">
    <Text size="xs" className="font-semibold text-typography-white tabular-nums">
      {text}
    </Text>
  </Box>
);
