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
    this.flows.set(uri, flow);
    // The camera, for example, may return a photo after the page has unmounted.
    if (!this.isOpen) void this.clean('hook_unmounted', flow);
  }

  /** Deletes the files of one flow, or of all flows. Never rejects: failed deletions are retried on unmount. */
  async clean(reason: string, flow?: number): Promise<void> {
    const uris = [...this.flows].filter(([, owner]) => flow === undefined || owner === flow);
    await Promise.all(uris.map(([uri]) => this.delete(uri)));
    log.info('cleanup image temp files done', { reason, flow, files: uris.length });
  }

  private async delete(uri: string): Promise<void> {
    try {
      await FileService.deleteFile(uri, true);
      this.flows.delete(uri);
    } catch (error) {
      log.warn('cleanup image temp file failed', { uri: sanitizePathForLog(uri), error });
    }
  }
}
