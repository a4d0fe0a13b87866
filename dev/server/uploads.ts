import { randomUUID } from 'node:crypto';

interface Upload {
  type: string;
  content: Uint8Array;
}

/** The pictures that users have sent. */
export class Uploads {
  private readonly files = new Map<string, Upload>();

  /** Gives the path where the picture can be fetched from now on. */
  async keep(file: File): Promise<string> {
    const path = `/pictures/uploads/${randomUUID()}`;
    this.files.set(path, { type: file.type, content: await file.bytes() });
    return path;
  }

  find(path: string): Upload | undefined {
    return this.files.get(path);
  }
}
