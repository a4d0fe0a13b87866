import { type ReactNode, useEffect, useState } from 'react';
import { Box } from '@/ui/kit/box';

/** Longer than a double press, shorter than it takes to read a button. */
const SETTLING_MS = 300;

/** Takes no touch at first: the second press of a hasty finger was meant for what stood here before. */
export function SettledView({ children }: { children: ReactNode }) {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), SETTLING_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Box className="flex-1" pointerEvents={isSettled ? 'auto' : 'none'}>
      {children}
    </Box>
  );
}
