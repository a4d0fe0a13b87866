import { isAvailableAsync, shareAsync } from 'expo-sharing';

export interface FileToShare {
  uri: string;
  mimeType: string;
  /** Uniform Type Identifier, which iOS uses instead of the MIME type. */
  uniformType: string;
  dialogTitle: string;
}

export const canShareFiles = (): Promise<boolean> => isAvailableAsync();

/** Resolves when the phone's share sheet is closed. */
export const shareFile = ({ uri, mimeType, uniformType, dialogTitle }: FileToShare): Promise<void> =>
  shareAsync(uri, { mimeType, UTI: uniformType, dialogTitle });
