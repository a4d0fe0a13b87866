import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { cn } from './tv';

export const Center = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View {...props} className={cn('items-center justify-center', className)} />
);
