import { CameraView, scanFromURLAsync } from 'expo-camera';
import { StyleSheet } from 'react-native';
import { ADD_DEVICE_QR_BARCODE_TYPES, type QrCameraProps, type QrSighting } from './qr-camera-types';

/** The picture of the back camera, with an eye for QR codes. */
export const QrCamera = ({ ref, enableTorch, onSighting }: QrCameraProps) => (
  <CameraView
    ref={ref}
    style={StyleSheet.absoluteFill}
    facing="back"
    enableTorch={enableTorch}
    barcodeScannerSettings={{ barcodeTypes: ADD_DEVICE_QR_BARCODE_TYPES }}
    onBarcodeScanned={onSighting}
  />
);

export const findQrCodesInPicture = (uri: string): Promise<QrSighting[]> =>
  scanFromURLAsync(uri, ADD_DEVICE_QR_BARCODE_TYPES);
