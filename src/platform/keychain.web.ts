import { openBrowserStorage } from './browser-storage';

// Browsers have no keychain. Session storage survives a reload, and is deleted when the tab is closed.
const storage = openBrowserStorage('sessionStorage');

const buildEntryName = (key: string, service?: string) => `keychain/${service ?? ''}/${key}`;

export async function readKeychainItem(key: string, service?: string): Promise<string | null> {
  return storage.getItem(buildEntryName(key, service));
}

export async function writeKeychainItem(key: string, value: string, service?: string): Promise<void> {
  storage.setItem(buildEntryName(key, service), value);
}

export async function deleteKeychainItem(key: string, service?: string): Promise<void> {
  storage.removeItem(buildEntryName(key, service));
}
