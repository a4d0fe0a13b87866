import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { UserAvatar } from './user-avatar';

interface UserInfoCardProps {
  username: string;
  email: string;
  avatarUrl?: string;
  avatarFallbackText?: string;
  isLoading: boolean;
  onPress: () => void;
  onAvatarPress: () => void;
  onAvatarError: () => void;
}

export function UserInfoCard({ username, email, isLoading, onPress, ...avatar }: UserInfoCardProps) {
  const { t } = useTranslation();
  return (
    <Box className="mb-1 flex-row items-center gap-4">
      <HapticPressable
        accessibilityLabel={t('app.profile.editAvatar')}
        disabled={isLoading}
        onPress={avatar.onAvatarPress}
        className="active:opacity-70"
      >
        <UserAvatar
          avatarUrl={avatar.avatarUrl}
          fallbackText={avatar.avatarFallbackText}
          style={{ width: 64, height: 64 }}
          onError={avatar.onAvatarError}
        />
        <Box className="absolute -right-1 -bottom-1 size-6 items-center justify-center rounded-full border-2 border-base-bg bg-gray-900">
          <MyIcon name="edit" size="xs" className="text-background-0" />
        </Box>
      </HapticPressable>
      <HapticPressable disabled={isLoading} onPress={onPress} className="min-w-0 flex-1 active:opacity-70">
        <Text size="xl" numberOfLines={1} className="font-semibold">
          {username}
        </Text>
        <Text size="md" numberOfLines={1} className="text-typography-secondary">
          {email}
        </Text>
      </HapticPressable>
      <HeaderButtonIcon
        icon="setting"
        accessibilityLabel={t('app.profile.settings')}
        disabled={isLoading}
        onPress={onPress}
      />
    </Box>
  );
}
