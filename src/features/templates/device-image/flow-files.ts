import { FileService } from '@/core/files/file-service';
import { Logger } from '@/core/log/logger';
import { sanitizePathForLog } from '@/core/redaction/sanitize-path';

const log = Logger.extend('useDeviceImageUpload');

/** The temporary files of a page's picture flows. Each belongs to the flow that made it, and goes when that one ends. */
export class FlowFiles {
  private readonly flows = new Map<string, number>();
  private isOpen = false;

  /** Gives the function that deletes whatever is left, and whatever comes later. */
  readonly open = (): (() => void) => {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      void this.clean('hook_unmount_all');
    };
  };

  add(uri: string, flow: number): void {
    this.flows.set(uri, flow);
    // A camera, for one, may come back to a page that has been left.
    if (!this.isOpen) void this.clean('hook_unmounted', flow);
  }

  /** Without a flow, the files of all of them go. Never rejects: what can't be deleted is tried again at the end. */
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
