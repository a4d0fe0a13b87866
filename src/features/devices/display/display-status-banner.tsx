import type { BlockingDisplayStatus } from '@/domain/device/display-content';
import { HapticButton } from '@/ui/feedback/haptic-button';
import type { IconAction } from '@/ui/icons/create-vector-icon';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';

interface BannerLook {
  ground: string;
  icon: MyIconName;
  iconAction: IconAction;
  /** Background class of the button. Undefined for a status without an action. */
  button?: string;
}

const info = { ground: 'bg-info-bg', icon: 'info-f', iconAction: 'info' } as const;
const error = { ground: 'bg-error-50', icon: 'close-circle-f', iconAction: 'error' } as const;

const LOOKS: Record<BlockingDisplayStatus, BannerLook> = {
  inactive: info,
  offline: { ground: 'bg-warning-50', icon: 'warning-f', iconAction: 'warning' },
  revoked: { ...error, button: 'bg-success-600' },
  gateway_revoked: error,
  unbound: { ...info, button: 'bg-info-600' },
};

interface DisplayStatusBannerProps {
  reason?: BlockingDisplayStatus | null;
  message?: string;
  actionText?: string;
  onAction?: () => void;
}

export function DisplayStatusBanner({ reason, message, actionText, onAction }: DisplayStatusBannerProps) {
  if (!reason) return null;
  const look = LOOKS[reason];
  return (
    <Box
      role="status"
      className={cn('min-h-12 flex-row items-center gap-3 rounded-xl px-3 py-2', look.ground)}
    >
      <MyIcon name={look.icon} action={look.iconAction} size="lg" />
      <Text className="flex-1 text-sm text-balance">{message}</Text>
      {look.button && actionText && onAction && (
        <HapticButton
          size="sm"
          hitSlop={6}
          className={cn('h-8 rounded-lg px-3', look.button)}
          onPress={onAction}
        >
          <ButtonText className="text-xs font-semibold">{actionText}</ButtonText>
        </HapticButton>
      )}
    </Box>
  );
}
