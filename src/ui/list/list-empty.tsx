import type { ReactNode } from 'react';
import Animated, { FadeIn } from 'react-native-reanimated';
import { MyIcon } from '../icons/my-icon';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

interface ListEmptyProps {
  loading?: boolean;
  isEmpty?: boolean;
  message?: string;
  icon?: ReactNode;
  /** Rendered below the message, for example a button. */
  children?: ReactNode;
  centered?: boolean;
  testID?: string;
  containerClassName?: string;
  iconClassName?: string;
  messageClassName?: string;
}

const defaultIcon = <MyIcon name="double-arrow-down" size="2xl" action="disabled" />;

export function ListEmpty({
  loading = false,
  isEmpty = false,
  message,
  icon = defaultIcon,
  children,
  centered = false,
  testID,
  containerClassName,
  iconClassName,
  messageClassName,
}: ListEmptyProps) {
  if (loading || !isEmpty) return null;
  return (
    <Animated.View
      entering={FadeIn}
      testID={testID}
      className={cn(
        'flex-1 items-center',
        centered ? 'justify-center pb-10' : 'pt-[148px] pb-[100px]',
        containerClassName,
      )}
    >
      <Box className={cn('size-[88px] items-center justify-center', iconClassName)}>{icon}</Box>
      {message ? (
        <Text className={cn('px-4 text-center text-typography-secondary', messageClassName)}>{message}</Text>
      ) : null}
      {children}
    </Animated.View>
  );
}
