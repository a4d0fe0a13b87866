import { parseJson } from '@/core/helpers/parse-json';
import { deleteKeychainItem, readKeychainItem, writeKeychainItem } from '@/platform/keychain';
import { tokenManager } from '@/shell/services/services';
import { stableHash } from './stable-hash';
import { buildWifiKey } from './wifi-networks';

const SERVICE = 'vorq-qel-wifi-history-v1';

/** A network that one of the user's devices has joined. */
export interface WifiHistoryEntry {
  ssid: string;
  /** Empty for an open network. */
  password: string;
  securityMode: number;
  band?: number;
  /** Unix milliseconds. */
  lastUsedAt: number;
}

type WifiIdentity = Pick<WifiHistoryEntry, 'ssid' | 'securityMode'>;

const entrySuffix = ({ ssid, securityMode }: WifiIdentity) => stableHash(buildWifiKey(ssid, securityMode));
const buildIndexKey = (userHash: string) => `wifi_history_index_${userHash}`;
const buildEntryKey = (userHash: string, suffix: string) => `wifi_history_entry_${userHash}_${suffix}`;

async function requireUserId(): Promise<string> {
  const userId = await tokenManager.getUserId();
  if (!userId) throw new Error('User not authenticated');
  return userId;
}

/** Returns undefined when the value is missing or unreadable. */
const parseSaved = (text: string | null): unknown => parseJson(text ?? '');

async function readIndex(userHash: string): Promise<string[]> {
  const index = parseSaved(await readKeychainItem(buildIndexKey(userHash), SERVICE));
  return Array.isArray(index) ? index.filter((suffix) => typeof suffix === 'string') : [];
}

const writeIndex = (userHash: string, index: readonly string[]) =>
  writeKeychainItem(buildIndexKey(userHash), JSON.stringify(index), SERVICE);

/** Returns the networks of the signed-in user, the most recently used first. */
export async function listWifiHistory(): Promise<WifiHistoryEntry[]> {
  const userHash = stableHash(await requireUserId());
  const index = await readIndex(userHash);
  const texts = await Promise.all(
    index.map((suffix) => readKeychainItem(buildEntryKey(userHash, suffix), SERVICE)),
  );
  const entries = texts.map((text) => parseSaved(text) as WifiHistoryEntry | undefined);
  return entries.filter((entry) => entry !== undefined).sort((a, b) => b.lastUsedAt - a.lastUsedAt);
}

export async function saveWifiHistory({
  ssid,
  password,
  securityMode,
  band,
  lastUsedAt = Date.now(),
}: Omit<WifiHistoryEntry, 'lastUsedAt'> & { lastUsedAt?: number }): Promise<void> {
  const userHash = stableHash(await requireUserId());
  const entry: WifiHistoryEntry = { ssid, password, securityMode, band, lastUsedAt };
  const suffix = entrySuffix(entry);
  await writeKeychainItem(buildEntryKey(userHash, suffix), JSON.stringify(entry), SERVICE);
  const index = await readIndex(userHash);
  if (!index.includes(suffix)) await writeIndex(userHash, [...index, suffix]);
}

/** For a deleted account, whose networks would otherwise stay in the keychain. */
export async function clearWifiHistory(userId: string): Promise<void> {
  const userHash = stableHash(userId);
  const index = await readIndex(userHash);
  await Promise.all(index.map((suffix) => deleteKeychainItem(buildEntryKey(userHash, suffix), SERVICE)));
  await deleteKeychainItem(buildIndexKey(userHash), SERVICE);
}

export async function removeWifiHistory(networks: readonly WifiIdentity[]): Promise<void> {
  if (networks.length === 0) return;
  const userHash = stableHash(await requireUserId());
  const removed = networks.map(entrySuffix);
  await Promise.all(removed.map((suffix) => deleteKeychainItem(buildEntryKey(userHash, suffix), SERVICE)));
  const index = await readIndex(userHash);
  const kept = index.filter((suffix) => !removed.includes(suffix));
  if (kept.length !== index.length) await writeIndex(userHash, kept);
}
