import { useEffect } from 'react';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { HapticPressable } from '../feedback/haptic-pressable';
import { MyIcon } from '../icons/my-icon';
import { cn } from '../kit/tv';
import type { TabBarTab } from './tab-bar-tabs';

interface TabBarButtonProps {
  tab: TabBarTab;
  label?: string;
  isFocused: boolean;
  onPress: () => void;
  className?: string;
  iconContainerClassName?: string;
}

export function TabBarButton({
  tab,
  label,
  isFocused,
  onPress,
  className,
  iconContainerClassName,
}: TabBarButtonProps) {
  // Starts at its final value, because the bar can mount while this tab is focused.
  const focus = useSharedValue(isFocused ? 1 : 0);
  useEffect(() => focus.set(withSpring(isFocused ? 1 : 0, { duration: 350 })), [focus, isFocused]);
  const scaleStyle = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(focus.get(), [0, 1], [1, 1.2]) }],
  }));

  return (
    <HapticPressable
      accessibilityLabel={label}
      // For buttons, phones announce `aria-selected` and browsers `aria-current`.
      aria-selected={isFocused}
      aria-current={isFocused ? 'page' : undefined}
      testID={`tab-${tab.key}`}
      className={cn('h-14 w-12 rounded-xl px-1 py-2', className)}
      onPress={onPress}
    >
      <Animated.View
        className={cn('size-10 items-center justify-center rounded-xl', iconContainerClassName)}
        style={scaleStyle}
      >
        <MyIcon
          name={isFocused ? tab.focusedIcon : tab.icon}
          size={22}
          action={isFocused ? 'white' : 'disabled'}
        />
      </Animated.View>
    </HapticPressable>
  );
}
