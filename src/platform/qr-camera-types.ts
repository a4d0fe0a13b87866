import type { BarcodeType, CameraView } from 'expo-camera';
import type { Ref } from 'react';
import type { Point } from './place-in-frame';

export const ADD_DEVICE_QR_BARCODE_TYPES: BarcodeType[] = ['qr'];

/** A QR code that was found by the camera or in a picture. */
export interface QrSighting {
  data: string;
  type?: string;
  /** Position on the screen. Undefined for a code in a picture. */
  bounds?: { origin: Point; size: { width: number; height: number } };
  cornerPoints?: Point[];
}

/** Pauses and resumes the preview. */
export type QrCameraHandle = CameraView;

export interface QrCameraProps {
  ref?: Ref<QrCameraHandle>;
  enableTorch: boolean;
  /** Called for each code in each camera frame, so repeatedly for the same code. */
  onSighting: (sighting: QrSighting) => void;
}
