import type { ComponentProps } from 'react';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

/** The caption of a field. */
export const Label = ({ className, ...props }: ComponentProps<typeof Text>) => (
  <Text {...props} className={cn('mb-1.5 text-typography-secondary', className)} />
);
