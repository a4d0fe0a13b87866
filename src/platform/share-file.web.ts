import { readFileText } from './files.web';
import type { FileToShare } from './share-file';

export const canShareFiles = async (): Promise<boolean> => true;

/** Downloads the file instead of sharing it. */
export async function shareFile({ uri, mimeType }: FileToShare): Promise<void> {
  const content = new Blob([await readFileText(uri)], { type: mimeType });
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = decodeURIComponent(uri.split('/').at(-1) ?? '');
  link.click();
  URL.revokeObjectURL(link.href);
}
