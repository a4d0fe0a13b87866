import {
  ACCESSIBLE,
  getGenericPassword,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain';

// A service of the keychain holds one text only, so that every key gets a service of its own.
const buildEntryOptions = (key: string, service?: string) => ({
  service: service ? `${service}:${key}` : key,
});

export async function readKeychainItem(key: string, service?: string): Promise<string | null> {
  const entry = await getGenericPassword(buildEntryOptions(key, service));
  return entry ? entry.password : null;
}

/** The item can be read as soon as the phone has been unlocked once after a restart. */
export async function writeKeychainItem(key: string, value: string, service?: string): Promise<void> {
  const options = { ...buildEntryOptions(key, service), accessible: ACCESSIBLE.AFTER_FIRST_UNLOCK };
  if (!(await setGenericPassword(key, value, options))) throw new Error(`Keychain refused to store "${key}"`);
}

export async function deleteKeychainItem(key: string, service?: string): Promise<void> {
  if (!(await resetGenericPassword(buildEntryOptions(key, service)))) {
    throw new Error(`Keychain refused to delete "${key}"`);
  }
}
