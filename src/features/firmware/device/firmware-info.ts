/** A release that the server offers for one device. */
export interface FirmwareInfo {
  model: string;
  version: string;
  releaseNotes: string;
  /** Bytes. */
  fileSize: number;
  /** As it is shown. */
  releaseDate: string;
  downloadUrl: string;
  md5: string;
}

/** A firmware file that the user has picked on the phone. */
export interface LocalFirmwareFile {
  uri: string;
  name: string;
  /** Bytes; 0 when the picker doesn't tell. */
  size: number;
  pickedAt: number;
}
