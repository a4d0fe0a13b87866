import type { FileDownload, FileStat } from './files';
import { md5 } from './md5';

// In the browser, the app's files are kept in memory. Files that the user picks have blob: or data: URLs, which can be
// read with the same functions.
const files = new Map<string, Uint8Array[]>();

export const documentsDirectory: string | null = 'file:///documents/';
export const cacheDirectory = 'file:///cache/';

const isReadableAddress = (uri: string) => /^(blob|data|https?):/.test(uri);

function joinBytes(chunks: readonly Uint8Array[]): Uint8Array {
  const joined = new Uint8Array(chunks.reduce((length, chunk) => length + chunk.length, 0));
  let offset = 0;
  for (const chunk of chunks) {
    joined.set(chunk, offset);
    offset += chunk.length;
  }
  return joined;
}

async function fetchBytes({ url, signal, onProgress }: Omit<FileDownload, 'fileUri'>): Promise<Uint8Array> {
  const response = await fetch(url, { signal });
  if (!response.ok) throw new Error(`Response has status: ${response.status}`);
  const totalBytes = Number(response.headers.get('content-length')) || 0;
  const reader = response.body?.getReader();
  const chunks: Uint8Array[] = [];
  let receivedBytes = 0;
  for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
    chunks.push(part.value);
    receivedBytes += part.value.length;
    onProgress?.({ receivedBytes, totalBytes });
  }
  return joinBytes(chunks);
}

async function readBytes(uri: string): Promise<Uint8Array> {
  if (isReadableAddress(uri)) return fetchBytes({ url: uri });
  const chunks = files.get(uri);
  if (!chunks) throw new Error(`File '${uri}' does not exist`);
  return joinBytes(chunks);
}

export async function statFile(uri: string): Promise<FileStat> {
  const bytes = await readBytes(uri).catch(() => null);
  return bytes ? { exists: true, uri, size: bytes.length } : { exists: false };
}

export async function readFileText(uri: string): Promise<string> {
  // Keeps a byte order mark at the start of the file, as phones do.
  return new TextDecoder('utf-8', { ignoreBOM: true }).decode(await readBytes(uri));
}

export async function readFileBase64(uri: string): Promise<string> {
  const bytes = await readBytes(uri);
  let text = '';
  for (let i = 0; i < bytes.length; i += 8192) text += String.fromCharCode(...bytes.subarray(i, i + 8192));
  return btoa(text);
}

export async function hashFileMd5(uri: string): Promise<string> {
  return md5(await readBytes(uri));
}

export async function writeFileText(uri: string, text: string): Promise<void> {
  files.set(uri, [new TextEncoder().encode(text)]);
}

export async function appendFileText(uri: string, text: string): Promise<void> {
  const chunks = files.get(uri) ?? [];
  chunks.push(new TextEncoder().encode(text));
  files.set(uri, chunks);
}

export async function moveFile(fromUri: string, toUri: string): Promise<void> {
  const bytes = await readBytes(fromUri);
  await deleteFile(fromUri);
  files.set(toUri, [bytes]);
}

export async function deleteFile(uri: string): Promise<void> {
  if (uri.startsWith('blob:')) URL.revokeObjectURL(uri);
  else if (!isReadableAddress(uri) && !files.delete(uri)) throw new Error(`File '${uri}' does not exist`);
}

export async function downloadFile({ fileUri, ...download }: FileDownload): Promise<void> {
  files.set(fileUri, [await fetchBytes(download)]);
}
