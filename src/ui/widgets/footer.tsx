import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';
import { useFooterStyle } from './use-footer-style';

/** Row of buttons at the bottom of a screen. */
export const Footer = ({ className, style, ...props }: ComponentProps<typeof Box>) => (
  <Box
    {...props}
    className={cn('w-full flex-row gap-[13px] px-4 pt-3', className)}
    style={StyleSheet.flatten([useFooterStyle(), style])}
  />
);
