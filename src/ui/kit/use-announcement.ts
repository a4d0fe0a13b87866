import { type ReactNode, useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Lets TalkBack speak a text when it appears. Android only announces changes of an `aria-live` view, not a new one. */
export function useAnnouncement(text: ReactNode): void {
  useEffect(() => {
    if (typeof text === 'string' && text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}
