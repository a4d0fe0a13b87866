import type { ComponentProps } from 'react';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';

const grounds = { success: 'bg-primary-100', warning: 'bg-warning-100', error: 'bg-error-100' };

interface RoundBadgeProps {
  icon: ComponentProps<typeof FeatherIcon>['name'];
  tone: keyof typeof grounds;
}

export const RoundBadge = ({ icon, tone }: RoundBadgeProps) => (
  <Box className={cn('size-20 items-center justify-center rounded-full', grounds[tone])}>
    <FeatherIcon name={icon} size={40} action={tone} />
  </Box>
);
