import { type ComponentProps, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Avatar, AvatarFallbackText, AvatarImage } from '@/ui/kit/avatar';
import { useThemeColors } from '@/ui/kit/theme';

type AvatarSize = NonNullable<ComponentProps<typeof Avatar>['size']>;

interface UserAvatarProps {
  avatarUrl?: string;
  fallbackText?: string;
  size?: AvatarSize;
  style?: StyleProp<ViewStyle>;
  /** Called once per URL when the picture can't be loaded. */
  onError?: () => void;
}

const fontSizes: Partial<Record<AvatarSize, number>> = { xs: 12, sm: 14, md: 28, lg: 32, xl: 38, '2xl': 42 };

/** The key remounts the picture when its URL changes, which resets an earlier load error. */
export const UserAvatar = (props: UserAvatarProps) => (
  <LoadingAvatar key={props.avatarUrl ?? ''} {...props} />
);

function LoadingAvatar({ avatarUrl, fallbackText = 'U', size = 'md', style, onError }: UserAvatarProps) {
  const { primary } = useThemeColors();
  const [hasFailed, setHasFailed] = useState(false);
  const isSettled = useRef(false);

  const settle = (isLoaded: boolean) => {
    if (isSettled.current) return;
    isSettled.current = true;
    if (isLoaded) return;
    setHasFailed(true);
    onError?.();
  };
  const fontSize = fontSizes[size] ?? 16;
  return (
    <Avatar size={size} style={[{ backgroundColor: primary[600] }, style]}>
      {avatarUrl && !hasFailed ? (
        <AvatarImage
          testID="avatar-picture"
          source={{ uri: avatarUrl }}
          onLoad={() => settle(true)}
          onError={() => settle(false)}
          // Some pictures only fire `loadEnd`, without `load` or `error`.
          onLoadEnd={() => settle(false)}
        />
      ) : (
        <AvatarFallbackText
          className="text-typography-white"
          style={{ fontSize, lineHeight: Math.round(fontSize * 1.2) }}
        >
          {fallbackText}
        </AvatarFallbackText>
      )}
    </Avatar>
  );
}
