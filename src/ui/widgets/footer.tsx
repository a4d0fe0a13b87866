import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';
import { useFooterStyle } from './use-footer-style';

/** The actions at the foot of a screen, side by side. */
export const Footer = ({ className, style, ...props }: ComponentProps<typeof Box>) => (
  <Box
    {...props}
    className={cn('w-full flex-row gap-[13px] px-4 pt-3', className)}
    style={StyleSheet.flatten([useFooterStyle(), style])}
  />
);
