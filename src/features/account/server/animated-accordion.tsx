import { type ComponentRef, type ReactNode, useRef } from 'react';
import type { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { CoverableView } from '@/ui/modal/coverable-view';

export const SPRING_CONFIG = { damping: 20, stiffness: 200, mass: 0.5 };

interface AnimatedAccordionProps {
  expanded: boolean;
  children?: ReactNode;
}

export function AnimatedAccordion({ expanded, children }: AnimatedAccordionProps) {
  const content = useRef<ComponentRef<typeof View>>(null);
  const height = useSharedValue(0);

  const style = useAnimatedStyle(() => {
    if (height.value === 0) return { height: 0, opacity: 0 };
    return {
      height: withSpring(expanded ? height.value : 0, SPRING_CONFIG),
      opacity: withSpring(expanded ? 1 : 0, SPRING_CONFIG),
    };
  }, [expanded]);

  return (
    <Animated.View className="overflow-hidden" style={style}>
      {/* Positioned absolutely, so that `onLayout` reports the full height even while collapsed. */}
      <CoverableView
        view={content}
        covered={!expanded}
        className="absolute inset-x-0 top-0"
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.height > 0) height.value = layout.height;
        }}
      >
        {children}
      </CoverableView>
    </Animated.View>
  );
}
