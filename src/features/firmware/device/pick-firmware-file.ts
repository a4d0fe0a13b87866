import { getDocumentAsync } from 'expo-document-picker';
import { translate } from '@/i18n/i18n';
import type { LocalFirmwareFile } from './firmware-info';

/** Resolves with a copy that the app can read, or with null when the user cancels. */
export async function pickFirmwareFile(): Promise<LocalFirmwareFile | null> {
  const { canceled, assets } = await getDocumentAsync({ copyToCacheDirectory: true });
  if (canceled) return null;
  const [file] = assets;
  if (!file?.uri) throw new Error(translate('device.upgrade.messages.localFirmwareSelectFailed'));
  const pickedAt = Date.now();
  return {
    uri: file.uri,
    name: file.name || `firmware-${pickedAt}.zpk`,
    size: file.size ?? 0,
    pickedAt,
  };
}
