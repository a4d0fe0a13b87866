import type { BarcodeType, CameraView } from 'expo-camera';
import type { Ref } from 'react';
import type { Point } from './place-in-frame';

export const ADD_DEVICE_QR_BARCODE_TYPES: BarcodeType[] = ['qr'];

/** A code that a camera or a picture shows. */
export interface QrSighting {
  data: string;
  /** Where it is on the screen; a picture's codes are nowhere. */
  bounds?: { origin: Point; size: { width: number; height: number } };
  cornerPoints?: Point[];
}

/** Can hold the picture still, and let it go on. */
export type QrCameraHandle = CameraView;

export interface QrCameraProps {
  ref?: Ref<QrCameraHandle>;
  enableTorch: boolean;
  /** Told of every code in every picture. */
  onSighting: (sighting: QrSighting) => void;
}
