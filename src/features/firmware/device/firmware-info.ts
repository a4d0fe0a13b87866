/** A release that the server offers for a device. */
export interface FirmwareInfo {
  model: string;
  version: string;
  releaseNotes: string;
  /** Bytes. */
  fileSize: number;
  /** Formatted for display. */
  releaseDate: string;
  downloadUrl: string;
  md5: string;
}

/** A firmware file that the user has picked on the phone. */
export interface LocalFirmwareFile {
  uri: string;
  name: string;
  /** Bytes. 0 when the file picker doesn't report a size. */
  size: number;
  pickedAt: number;
}
