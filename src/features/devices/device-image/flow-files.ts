import { FileService } from '@/core/files/file-service';
import { Logger } from '@/core/log/logger';
import { sanitizePathForLog } from '@/core/redaction/sanitize-path';

const log = Logger.extend('useDeviceImageUpload');

/** Temporary files of the image uploads on a page. Each file belongs to one upload, identified by its flow number. */
export class FlowFiles {
  private readonly flows = new Map<string, number>();
  private isOpen = false;

  /** Call this on mount. The returned cleanup function deletes all files, including those that are added later. */
  readonly open = (): (() => void) => {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      void this.clean('hook_unmount_all');
    };
  };

  add(uri: string, flow: number): void {
    // A `content://` URI, for example, can be the original in the user's gallery.
    if (/^(?!file:)\w+:\/\//.test(uri)) return;
    this.flows.set(uri, flow);
    // The camera, for example, may return a photo after the page has unmounted.
    if (!this.isOpen) void this.clean('hook_unmounted', flow);
  }

  /** Deletes the files of one flow, or of all flows. Never rejects: failed deletions are retried on unmount. */
  async clean(reason: string, flow?: number): Promise<void> {
    const files = [...this.flows].filter(([, owner]) => flow === undefined || owner === flow);
    await Promise.all(files.map(([uri, owner]) => this.delete(uri, owner)));
    log.info('cleanup image temp files done', { reason, flow, files: files.length });
  }

  private async delete(uri: string, flow: number): Promise<void> {
    // Removed first, so that a second cleanup in the meantime doesn't fail on the same file.
    this.flows.delete(uri);
    try {
      await FileService.deleteFile(uri, true);
    } catch (error) {
      this.flows.set(uri, flow);
      log.warn('cleanup image temp file failed', { uri: sanitizePathForLog(uri), error });
    }
  }
}
