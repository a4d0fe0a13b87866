import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { backToTab } from '@/ui/widgets/back-to-tab';

/** A browser keeps no networks worth managing: whoever comes here is led back. */
export function NetworkManagementWebRedirect() {
  useFocusEffect(useCallback(() => backToTab('/profile'), []));
  return null;
}
