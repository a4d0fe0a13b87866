import { AFTER_FIRST_UNLOCK, deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

export function readKeychainItem(key: string, service?: string): Promise<string | null> {
  return getItemAsync(key, { keychainService: service });
}

/** The item can be read once the phone has been unlocked after a restart. */
export function writeKeychainItem(key: string, value: string, service?: string): Promise<void> {
  return setItemAsync(key, value, { keychainService: service, keychainAccessible: AFTER_FIRST_UNLOCK });
}

/** Retries once, because a remaining access token would count as signed in at the next start. */
export function deleteKeychainItem(key: string, service?: string): Promise<void> {
  const deleteItem = () => deleteItemAsync(key, { keychainService: service });
  return deleteItem().catch(deleteItem);
}
