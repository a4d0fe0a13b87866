import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Box } from '../kit/box';
import { TabBarButton } from './tab-bar-button';
import { getTabBarLift, TAB_BAR_FLOAT_BOTTOM_OFFSET } from './tab-bar-layout';
import { tabBarTabs } from './tab-bar-tabs';
import { useTabBarVisibility } from './use-tab-bar-visibility';

/** Width of a button and the gap beside it. */
const TAB_DISTANCE = 56;
const SLIDE_TIMING = { duration: 250, easing: Easing.inOut(Easing.quad) };

export interface TabBarProps extends Pick<BottomTabBarProps, 'state' | 'descriptors'> {
  navigation: Pick<BottomTabBarProps['emitter'], 'emit'> & { navigate: (routeName: string) => void };
}

export function TabBar({ state, descriptors, navigation }: TabBarProps) {
  const { isHidden, opacityStyle, showAtOnce } = useTabBarVisibility();
  const { bottom } = useSafeAreaInsets();
  const focusedKey = state.routes[state.index]?.key;
  const highlightStyle = useHighlight(state.index);

  const focusedOptions = focusedKey ? descriptors[focusedKey]?.options : undefined;
  if (isDisplayedNone(focusedOptions?.tabBarStyle)) return null;

  const press = (key: string, name: string) => {
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    if (key === focusedKey || event.defaultPrevented) return;
    navigation.navigate(name);
    showAtOnce();
  };

  return (
    <Animated.View
      pointerEvents={isHidden ? 'none' : 'box-none'}
      className="absolute inset-x-0 z-100 items-center"
      style={[{ bottom: TAB_BAR_FLOAT_BOTTOM_OFFSET + getTabBarLift(bottom) }, opacityStyle]}
    >
      <Box
        role="navigation"
        className="flex-row gap-2 rounded-[20px] bg-background-300 px-1 shadow-[0px_2px_10px_0px_rgba(38,38,38,0.10)]"
      >
        <Animated.View
          pointerEvents="none"
          testID="tab-bar-highlight"
          className="absolute top-2 left-2 size-10 rounded-xl bg-primary-normal"
          style={highlightStyle}
        />
        {state.routes.map(({ key, name }, position) => {
          const tab = tabBarTabs[position];
          if (!tab) return null;
          const options = descriptors[key]?.options;
          return (
            <TabBarButton
              key={key}
              tab={tab}
              label={options?.tabBarAccessibilityLabel ?? options?.title ?? name}
              isFocused={key === focusedKey}
              onPress={() => press(key, name)}
            />
          );
        })}
      </Box>
    </Animated.View>
  );
}

const isDisplayedNone = (style: unknown) =>
  (StyleSheet.flatten(style as object) as { display?: string } | undefined)?.display === 'none';

function useHighlight(position: number) {
  const left = useSharedValue(0);
  useEffect(() => left.set(withTiming(position * TAB_DISTANCE, SLIDE_TIMING)), [left, position]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: left.get() }] }));
}
