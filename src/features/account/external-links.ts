import { openBrowserAsync } from 'expo-web-browser';
import { buildSettings } from '@/platform/build-settings';

const host = buildSettings.makerWebHost;

/** The maker's web pages. */
export const EXTERNAL_LINKS = {
  PRIVACY_POLICY: `${host}/privacy-policy`,
  TERMS_OF_USE: `${host}/terms-of-use`,
  CONTACT_US: `${host}/#contact`,
} as const;

/** Shows a page over the app. A browser that can't be opened is the phone's matter: the user isn't told. */
export async function openExternalLink(url: string): Promise<void> {
  try {
    await openBrowserAsync(url);
  } catch (error) {
    console.error('Failed to open browser:', error);
  }
}
