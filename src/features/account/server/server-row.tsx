import type { ReactNode } from 'react';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { IoniconsIcon } from '@/ui/icons/ionicons-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import {
  getStatusIconName,
  type ServerStatusLevel,
  statusBadgeStyle,
  statusIconStyle,
  statusTextStyle,
} from './server-status';

interface ServerRowProps {
  icon: ReactNode;
  title: string;
  subtitle: string;
  badge?: ReactNode;
  isSelected: boolean;
  onSelect: () => void;
  /** Rendered at the right end, outside the area that selects the row. */
  action?: ReactNode;
}

export const ServerRow = ({ icon, title, subtitle, badge, isSelected, onSelect, action }: ServerRowProps) => (
  <Box
    className={cn(
      'min-h-16 flex-row items-center gap-2 rounded-xl pr-3',
      isSelected ? 'bg-primary-600/13' : 'bg-base-bg',
    )}
  >
    <HapticPressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onSelect}
      className="min-w-0 flex-1 flex-row items-center gap-3 py-2 pl-3 active:opacity-70"
    >
      <Box className="size-10 items-center justify-center rounded-full bg-background-500">{icon}</Box>
      <Box className="min-w-0 flex-1 gap-0.5">
        <Text size="md" numberOfLines={1} className="font-medium">
          {title}
        </Text>
        <Box className="flex-row flex-wrap items-center gap-x-2 gap-y-1">
          <Text size="sm" numberOfLines={1} className="max-w-full text-typography-secondary">
            {subtitle}
          </Text>
          {badge}
        </Box>
      </Box>
      {isSelected && <FeatherIcon name="check" size="md" action="primary" />}
    </HapticPressable>
    {action}
  </Box>
);

interface StatusBadgeProps {
  level: ServerStatusLevel;
  text: string;
  hasIcon?: boolean;
}

export const StatusBadge = ({ level, text, hasIcon = false }: StatusBadgeProps) => (
  <Box className={statusBadgeStyle({ level })}>
    {hasIcon && (
      <IoniconsIcon name={getStatusIconName(level)} size="xs" className={statusIconStyle({ level })} />
    )}
    <Text size="xs" className={statusTextStyle({ level })}>
      {text}
    </Text>
  </Box>
);
