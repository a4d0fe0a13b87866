type FileNameDateType = 'eu' | 'us' | 'iso';

export interface LogFileNaming {
  /** Directory. Undefined when the platform has no writable one. */
  filePath?: string;
  /** "{date-today}" is replaced by the date. */
  fileName: string;
  fileNameDateType: FileNameDateType;
}

/** There is one file for each calendar day in local time. */
export function getLogFilePath({ filePath, fileName, fileNameDateType }: LogFileNaming, time: Date): string {
  const day = time.getDate();
  const month = time.getMonth() + 1;
  const year = time.getFullYear();
  const dates: Record<string, number[]> = { us: [month, day, year], iso: [year, month, day] };
  const date = dates[fileNameDateType] ?? [day, month, year];
  return `${filePath ?? ''}/${fileName.replace('{date-today}', date.join('-'))}`;
}
