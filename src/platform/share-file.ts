import { isAvailableAsync, shareAsync } from 'expo-sharing';

export interface FileToShare {
  uri: string;
  mimeType: string;
  /** What other phones than Android's know the type by. */
  uniformType: string;
  dialogTitle: string;
}

export const canShareFiles = (): Promise<boolean> => isAvailableAsync();

/** Lets the user hand a file to another app; resolves when the phone's sheet is closed. */
export const shareFile = ({ uri, mimeType, uniformType, dialogTitle }: FileToShare): Promise<void> =>
  shareAsync(uri, { mimeType, UTI: uniformType, dialogTitle });
