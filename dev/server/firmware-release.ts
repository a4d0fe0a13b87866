import { createHash } from 'node:crypto';
import type { OtaTargetFirmware } from '../../src/domain/ota/ota-upgrade-resource.ts';
import { buildFirmwareImage } from '../devices/firmware-image.ts';

interface ReleaseOptions {
  version?: string;
  /** Small by default, since a phone sends only about 10 kB/s to a device. Real firmware is larger than 1 MB. */
  programBytes?: number;
}

export class FirmwareRelease {
  readonly version: string;
  readonly file: Uint8Array;
  readonly path: string;
  readonly notes = {
    release_notes_en: '- Faster screen refresh\n- Steadier WiFi after a power cut',
    release_notes_cn: '- 屏幕刷新更快\n- 断电后 WiFi 连接更稳定',
  };
  readonly releasedAt = Math.floor(Date.now() / 1000) - 9 * 24 * 3600;
  md5: string;

  constructor({ version = 'v1.1.0', programBytes = 10_000 }: ReleaseOptions = {}) {
    this.version = version;
    this.file = Uint8Array.from(buildFirmwareImage(version, programBytes));
    this.path = `/files/firmware-${version}.zpk`;
    this.md5 = createHash('md5').update(this.file).digest('hex');
  }

  get target(): OtaTargetFirmware {
    return { firmware_id: 12, version: this.version, size: this.file.length, ...this.notes };
  }
}
