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
  // Combine lines that are logged synchronously, or during another write, into one write.
  await Promise.resolve();
  while (waitingTexts.size > 0) {
    const texts = waitingTexts;
    waitingTexts = new Map();
    for (const [path, text] of texts) {
      try {
        await appendFileText(path, text);
      } catch (error) {
        // This error can't be written to the log file.
        console.error('Log file write error:', error);
      }
    }
  }
  writing = undefined;
}

/** Appends each entry to the log file of its day, in the order of the calls. */
export const fileTransport: LogTransport = ({ text, time, options }) => {
  if (!options.filePath) return;
  const path = getLogFilePath(options, time);
  waitingTexts.set(path, `${waitingTexts.get(path) ?? ''}${text}\n`);
  writing ??= writeWaitingTexts(options.FS);
};

/** Resolves when all previous messages are written. Await it before reading a log file. */
export const flushLogFile = async (): Promise<void> => writing;
