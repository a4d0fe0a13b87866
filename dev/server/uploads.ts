import { randomUUID } from 'node:crypto';

interface Upload {
  type: string;
  content: Uint8Array;
}

export class Uploads {
  private readonly files = new Map<string, Upload>();

  /** Resolves with the URL path of the stored picture. */
  async keep(file: File): Promise<string> {
    const path = `/pictures/uploads/${randomUUID()}`;
    this.files.set(path, { type: file.type, content: await file.bytes() });
    return path;
  }

  find(path: string): Upload | undefined {
    return this.files.get(path);
  }
}
