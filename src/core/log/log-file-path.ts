type FileNameDateType = 'eu' | 'us' | 'iso';

export interface LogFileNaming {
  /** Absent when the platform has no place for files. */
  filePath?: string;
  /** "{date-today}" stands for the day. */
  fileName: string;
  fileNameDateType: FileNameDateType;
}

/** The file that holds the lines of a local calendar day. */
export function getLogFilePath({ filePath, fileName, fileNameDateType }: LogFileNaming, time: Date): string {
  const day = time.getDate();
  const month = time.getMonth() + 1;
  const year = time.getFullYear();
  const dates: Record<string, number[]> = { us: [month, day, year], iso: [year, month, day] };
  const date = dates[fileNameDateType] ?? [day, month, year];
  return `${filePath ?? ''}/${fileName.replace('{date-today}', date.join('-'))}`;
}
