import { CameraView, scanFromURLAsync } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { deleteFile } from './files';
import { placeInFrame } from './place-in-frame';
import { ADD_DEVICE_QR_BARCODE_TYPES, type QrCameraProps, type QrSighting } from './qr-camera-types';

/** Sharp enough for a label at arm's length, and small enough to be read within half a second. */
const STILL_SIZE = '1600x1200';

/** Leaves the phone some rest while a code stays in sight. */
const BETWEEN_STILLS_MS = 1000;

/** Without Google's services, as most phones in China are, only the camera itself finds codes. */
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

/**
 * The picture of the back camera, with an eye for QR codes. Of several in sight, Android's camera tells only of
 * one; a still shows the others.
 */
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
      // The user may have left by now.
      if (camera.current) codes.forEach(onSighting);
    } catch (error) {
      console.warn('looking for other QR codes failed', error);
    } finally {
      nextStillAt.current = Date.now() + BETWEEN_STILLS_MS;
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
