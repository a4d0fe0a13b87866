import type { ReactNode } from 'react';
import { Box } from '@/ui/kit/box';

interface StepBodyProps {
  /** The button that leads on; it keeps to the foot of the screen. */
  action: ReactNode;
  children: ReactNode;
}

export const StepBody = ({ action, children }: StepBodyProps) => (
  <Box className="grow justify-between gap-6">
    <Box>{children}</Box>
    {action}
  </Box>
);
