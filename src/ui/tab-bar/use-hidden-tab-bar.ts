import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

/** Takes the floating tab bar away while `hidden`, and brings it back at the latest with the end of the screen. */
export function useHiddenTabBar(hidden: boolean): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!hidden) return;
    navigation.setOptions({ tabBarStyle: { display: 'none' } });
    return () => navigation.setOptions({ tabBarStyle: undefined });
  }, [navigation, hidden]);
}
