import { getLogFilePath, type LogFileNaming } from './log-file-path';

export interface FileTransportOptions extends LogFileNaming {
  FS: { appendFileText: (uri: string, text: string) => Promise<void> };
  colors: Partial<Record<string, string>>;
}

interface LogEntry {
  text: string;
  time: Date;
  options: FileTransportOptions;
}

export type LogTransport = (entry: LogEntry) => void;

let waitingTexts = new Map<string, string>();
let writing: Promise<void> | undefined;

async function writeWaitingTexts({ appendFileText }: FileTransportOptions['FS']): Promise<void> {
  // Lines logged in one go, and all that come while the file is busy, share a write.
  await Promise.resolve();
  while (waitingTexts.size > 0) {
    const texts = waitingTexts;
    waitingTexts = new Map();
    for (const [path, text] of texts) {
      try {
        await appendFileText(path, text);
      } catch (error) {
        // The one failure that the log cannot hold itself.
        console.error('Log file write error:', error);
      }
    }
  }
  writing = undefined;
}

/** Appends each entry to the file of its day, in the order of the calls. */
export const fileTransport: LogTransport = ({ text, time, options }) => {
  if (!options.filePath) return;
  const path = getLogFilePath(options, time);
  waitingTexts.set(path, `${waitingTexts.get(path) ?? ''}${text}\n`);
  writing ??= writeWaitingTexts(options.FS);
};

/** Resolves when all that has been logged so far stands in its file: wait for it before reading one. */
export const flushLogFile = async (): Promise<void> => writing;
