import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

/** Hides the floating tab bar while `hidden` is true and the screen is mounted. */
export function useHiddenTabBar(hidden: boolean): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!hidden) return;
    navigation.setOptions({ tabBarStyle: { display: 'none' } });
    return () => navigation.setOptions({ tabBarStyle: undefined });
  }, [navigation, hidden]);
}
