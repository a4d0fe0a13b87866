import { FileService } from '@/core/files/file-service';
import { crashReporter } from '@/shell/crash/crash-reporter';

/** Writes a redacted copy of the log. Resolves with its URI, or with undefined when there is no copy. */
export async function prepareLogAttachment(logPath: string): Promise<string | undefined> {
  const path = await crashReporter.resolveLogAttachmentPath(logPath);
  const { exists, uri } = await FileService.getFileInfo(path);
  return exists ? (uri ?? path) : undefined;
}
