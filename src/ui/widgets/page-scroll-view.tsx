import type { ComponentProps } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { cn } from '../kit/tv';

export function PageScrollView({ contentContainerClassName, ...props }: ComponentProps<typeof ScrollView>) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      className="flex-1"
      showsVerticalScrollIndicator={false}
      {...props}
      contentContainerClassName={cn('gap-4 px-4 pt-2', contentContainerClassName)}
      contentContainerStyle={{ paddingBottom: bottom + 24 }}
    />
  );
}
