import { Tabs } from 'expo-router/js-tabs';
import { useTranslation } from '@/i18n/use-translation';
import { TabBar } from '@/ui/tab-bar/tab-bar';
import { DeferredContent } from '@/ui/widgets/deferred-content';
import { useAuthSession } from '../session/use-auth-session';

export function TabLayout() {
  const { status } = useAuthSession();
  const { t } = useTranslation();
  if (status === 'restoring' || status === 'anonymous') return null;
  return (
    <Tabs
      screenOptions={{ headerShown: false, animation: 'none' }}
      screenLayout={({ children }) => <DeferredContent>{children}</DeferredContent>}
      tabBar={({ state, descriptors, emitter, navigateToTab }) => {
        const navigate = (name: string) =>
          navigateToTab(state.routes.find((route) => route.name === name)?.key ?? name);
        return <TabBar state={state} descriptors={descriptors} navigation={{ ...emitter, navigate }} />;
      }}
    >
      <Tabs.Screen name="index" options={{ title: t('app.tabs.devices') }} />
      <Tabs.Screen name="templates" options={{ title: t('app.tabs.templates') }} />
      <Tabs.Screen name="profile" options={{ title: t('app.tabs.profile') }} />
    </Tabs>
  );
}
