import type { ReactNode } from 'react';
import { Box } from '@/ui/kit/box';

interface StepBodyProps {
  /** Button at the bottom of the screen. */
  action: ReactNode;
  children: ReactNode;
}

export const StepBody = ({ action, children }: StepBodyProps) => (
  <Box className="grow justify-between gap-6">
    <Box>{children}</Box>
    {action}
  </Box>
);
