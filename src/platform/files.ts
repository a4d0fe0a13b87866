import { File, Paths } from 'expo-file-system';

export interface FileStat {
  exists: boolean;
  uri?: string;
  /** Bytes. */
  size?: number;
}

export interface FileDownload {
  url: string;
  fileUri: string;
  signal?: AbortSignal;
  /** `totalBytes` is 0 when the server doesn't send the file's size. */
  onProgress?: (progress: { receivedBytes: number; totalBytes: number }) => void;
}

/** For permanent files. Ends in "/". */
export const documentsDirectory: string | null = Paths.document.uri.replace(/\/*$/, '/');

/** For temporary files, which the phone deletes when it runs out of space. Ends in "/". */
export const cacheDirectory: string = Paths.cache.uri.replace(/\/*$/, '/');

function createParentDirectory(file: File): void {
  file.parentDirectory.create({ intermediates: true, idempotent: true });
}

export async function statFile(uri: string): Promise<FileStat> {
  const file = new File(uri);
  return file.exists ? { exists: true, uri: file.uri, size: file.size } : { exists: false };
}

export const readFileText = (uri: string): Promise<string> => new File(uri).text();

export const readFileBase64 = (uri: string): Promise<string> => new File(uri).base64();

export const hashFileMd5 = (uri: string): Promise<string> => new File(uri).digest('MD5');

export async function writeFileText(uri: string, text: string): Promise<void> {
  const file = new File(uri);
  createParentDirectory(file);
  await file.write(text);
}

export const appendFileText = (uri: string, text: string): Promise<void> =>
  new File(uri).write(text, { append: true });

export async function moveFile(fromUri: string, toUri: string): Promise<void> {
  const target = new File(toUri);
  createParentDirectory(target);
  await new File(fromUri).move(target, { overwrite: true });
}

export async function deleteFile(uri: string): Promise<void> {
  new File(uri).delete();
}

/** Encodes spaces, brackets and other characters that browsers accept in a URL but Android rejects. */
function encodeAddress(address: string): string {
  const { origin, pathname, search } = new URL(address);
  return origin + (pathname + search).replace(/[[\]{}|\\^`]/g, encodeURIComponent);
}

/** Rejects when the server responds with an error status or the signal is aborted. */
export async function downloadFile({ url, fileUri, signal, onProgress }: FileDownload): Promise<void> {
  const target = new File(fileUri);
  createParentDirectory(target);
  await File.downloadFileAsync(encodeAddress(url), target, {
    idempotent: true,
    signal,
    onProgress: ({ bytesWritten, totalBytes }) =>
      onProgress?.({ receivedBytes: bytesWritten, totalBytes: Math.max(totalBytes, 0) }),
  });
}
