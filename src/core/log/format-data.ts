import { bytesToHex } from '@/domain/format/bytes-to-hex';

export type DataVerbosity = 'none' | 'minimal' | 'standard' | 'full';

interface DumpSizes {
  head: number;
  /** Up to this many bytes are shown in full. Longer data is reduced to its first `head` and last `tail` bytes. */
  limit: number;
  tail: number;
}

const dumpSizes: Record<string, (byteCount: number) => DumpSizes> = {
  minimal: () => ({ head: 8, limit: 16, tail: 0 }),
  standard: (byteCount) => (byteCount <= 256 ? unknownVerbosity : { head: 32, limit: 32, tail: 32 }),
  full: () => ({ head: 128, limit: 1024, tail: 128 }),
};

const unknownVerbosity: DumpSizes = { head: 16, limit: 32, tail: 16 };

/** Returns the length and a hex dump, truncated for long data. */
export function formatData(
  data: readonly number[],
  verbosity: DataVerbosity = 'standard',
  fullLengthLimit?: number,
): string {
  if (verbosity === 'none') return `[${data.length} bytes]`;
  const { head, limit, tail } = dumpSizes[verbosity]?.(data.length) ?? unknownVerbosity;
  const prefix = `[${data.length} bytes] `;
  if (data.length <= (fullLengthLimit ?? limit)) return prefix + bytesToHex(data);
  const beginning = prefix + bytesToHex(data.slice(0, head));
  return tail > 0 ? `${beginning}......${bytesToHex(data.slice(-tail))}` : `${beginning}...`;
}
