import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { backToTab } from '@/ui/widgets/back-to-tab';

/** Browsers only save networks until the tab is closed, so this page is not available there. */
export function NetworkManagementWebRedirect() {
  useFocusEffect(useCallback(() => backToTab('/profile'), []));
  return null;
}
