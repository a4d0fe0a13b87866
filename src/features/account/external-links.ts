import { openBrowserAsync } from 'expo-web-browser';
import { buildSettings } from '@/platform/build-settings';

const host = buildSettings.makerWebHost;

export const EXTERNAL_LINKS = {
  PRIVACY_POLICY: `${host}/privacy-policy`,
  TERMS_OF_USE: `${host}/terms-of-use`,
  CONTACT_US: `${host}/#contact`,
} as const;

/** Opens a web page in a browser inside the app. Phones can't open `mailto:` links this way. Errors are only logged. */
export async function openExternalLink(url: string): Promise<void> {
  try {
    await openBrowserAsync(url);
  } catch (error) {
    console.error('Failed to open browser:', error);
  }
}
