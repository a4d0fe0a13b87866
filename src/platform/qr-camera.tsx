import { CameraView, scanFromURLAsync } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { deleteFile } from './files';
import { placeInFrame } from './place-in-frame';
import { ADD_DEVICE_QR_BARCODE_TYPES, type QrCameraProps, type QrSighting } from './qr-camera-types';

/** Large enough for a label at arm's length, and small enough to be analyzed within half a second. */
const STILL_SIZE = '1600x1200';

/** Limits the load on the phone while a code stays in view. */
const STILL_INTERVAL_MS = 1000;

/** False on phones without Google services, like most phones in China. There, only the live camera finds codes. */
export const canReadPictures = () => CameraView.isModernBarcodeScannerAvailable;

export const findQrCodesInPicture = (uri: string): Promise<QrSighting[]> =>
  scanFromURLAsync(uri, ADD_DEVICE_QR_BARCODE_TYPES);

async function findQrCodesInStill(
  camera: CameraView,
  screen: { width: number; height: number },
): Promise<QrSighting[]> {
  const still = await camera.takePictureAsync({ shutterSound: false });
  try {
    const codes = await findQrCodesInPicture(still.uri);
    return codes.map(({ data, cornerPoints }) => ({
      data,
      cornerPoints: cornerPoints?.map((point) => placeInFrame(point, still, screen)),
    }));
  } finally {
    await deleteFile(still.uri);
  }
}

/** Android's camera reports only one of several visible codes, so the others are searched for in a still. */
export function QrCamera({ ref, enableTorch, onSighting }: QrCameraProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(ref, () => camera.current as CameraView, []);
  const screen = useWindowDimensions();
  const nextStillAt = useRef(0);

  const lookForOthers = async () => {
    if (!canReadPictures() || !camera.current || Date.now() < nextStillAt.current) return;
    nextStillAt.current = Number.POSITIVE_INFINITY;
    try {
      const codes = await findQrCodesInStill(camera.current, screen);
      // The camera is null when the component has been unmounted in the meantime.
      if (camera.current) codes.forEach(onSighting);
    } catch (error) {
      console.warn('looking for other QR codes failed', error);
    } finally {
      nextStillAt.current = Date.now() + STILL_INTERVAL_MS;
    }
  };

  return (
    <CameraView
      ref={camera}
      style={StyleSheet.absoluteFill}
      facing="back"
      enableTorch={enableTorch}
      pictureSize={STILL_SIZE}
      animateShutter={false}
      barcodeScannerSettings={{ barcodeTypes: ADD_DEVICE_QR_BARCODE_TYPES }}
      onBarcodeScanned={(sighting) => {
        onSighting(sighting);
        void lookForOthers();
      }}
    />
  );
}
