import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

/** Covers its parent. Touches outside its children reach the view below. */
export function PortalView({ style, ...props }: ComponentProps<typeof View>) {
  return (
    <View pointerEvents="box-none" collapsable={false} {...props} style={[StyleSheet.absoluteFill, style]} />
  );
}
