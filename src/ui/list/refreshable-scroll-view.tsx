import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RefreshControl } from './refresh-control';
import { RefreshIndicator } from './refresh-indicator';

interface RefreshableScrollViewProps {
  isRefreshing: boolean;
  onRefresh: () => unknown;
  children: ReactNode;
}

/** The cards of a page that loads anew when it is pulled down. */
export function RefreshableScrollView({ isRefreshing, onRefresh, children }: RefreshableScrollViewProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      className="flex-1"
      showsVerticalScrollIndicator={false}
      contentContainerClassName="gap-4 px-4 pt-2"
      contentContainerStyle={{ paddingBottom: bottom + 24 }}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
    >
      <RefreshIndicator refreshing={isRefreshing} />
      {children}
    </ScrollView>
  );
}
