import { act, render } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { QrCamera } from './qr-camera';

const mockCamera = { see: (_sighting: { data: string }) => {}, takePictureAsync: jest.fn() };
let mockReadsPictures = true;
const mockScan = jest.fn();
jest.mock('expo-camera', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  const CameraView = ({
    ref,
    onBarcodeScanned,
  }: {
    ref: unknown;
    onBarcodeScanned: typeof mockCamera.see;
  }) => {
    useImperativeHandle(ref, () => mockCamera);
    mockCamera.see = onBarcodeScanned;
    return null;
  };
  return {
    CameraView: Object.defineProperty(CameraView, 'isModernBarcodeScannerAvailable', {
      get: () => mockReadsPictures,
    }),
    scanFromURLAsync: (uri: string) => mockScan(uri),
  };
});
const mockDelete = jest.fn(async (_uri: string) => {});
jest.mock('./files', () => ({ deleteFile: (uri: string) => mockDelete(uri) }));
jest.useFakeTimers();

const still = { uri: 'file:///still.jpg', width: 1200, height: 1600 };

async function open() {
  mockCamera.takePictureAsync.mockClear().mockResolvedValue(still);
  mockDelete.mockClear();
  const onSighting = jest.fn();
  const view = await render(<QrCamera enableTorch={false} onSighting={onSighting} />);
  const see = (data: string) => act(async () => mockCamera.see({ data }));
  return { view, see, told: () => onSighting.mock.calls.map(([sighting]) => sighting) };
}

test('also reports codes that are found in a still, with their positions, at most once per second', async () => {
  const { see, told } = await open();
  mockScan.mockResolvedValue([{ data: 'A' }, { data: 'B', cornerPoints: [{ x: 600, y: 0 }] }]);
  await see('A');
  expect(told()).toEqual([
    { data: 'A' },
    { data: 'A' },
    { data: 'B', cornerPoints: [{ x: Dimensions.get('window').width / 2, y: 0 }] },
  ]);
  expect(mockDelete).toHaveBeenCalledWith(still.uri);

  await see('A');
  expect(mockCamera.takePictureAsync).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1000);
  await see('A');
  expect(mockCamera.takePictureAsync).toHaveBeenCalledTimes(2);
});

test('reports only the camera’s own code when taking a still fails, and nothing after unmounting', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { view, see, told } = await open();
  mockCamera.takePictureAsync.mockRejectedValueOnce(new Error('Camera is closed'));
  await see('A');
  expect(told()).toEqual([{ data: 'A' }]);
  expect(warn).toHaveBeenCalledTimes(1);

  jest.advanceTimersByTime(1000);
  let finish = (_codes: object[]) => {};
  mockScan.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  await see('A');
  await view.unmount();
  await act(async () => finish([{ data: 'B' }]));
  expect(told()).toEqual([{ data: 'A' }, { data: 'A' }]);
  expect(mockDelete).toHaveBeenCalledTimes(1);
});

test('takes no stills on phones that cannot find codes in pictures', async () => {
  mockReadsPictures = false;
  const { see, told } = await open();
  await see('A');
  expect(told()).toEqual([{ data: 'A' }]);
  expect(mockCamera.takePictureAsync).not.toHaveBeenCalled();
});
