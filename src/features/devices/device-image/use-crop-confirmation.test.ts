import { act, renderHook } from '@testing-library/react-native';
import { cropDeviceImage } from './crop-device-image';
import { deviceImageEncodingFileAdapter } from './device-image-encoding-file-adapter';
import { DeviceImageEncodingError } from './encode-device-image';
import { useCropConfirmation } from './use-crop-confirmation';

jest.mock('./crop-device-image', () => ({ cropDeviceImage: jest.fn() }));
const mockToast = { warning: jest.fn(), error: jest.fn() };
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => mockToast }));

const cut = jest.mocked(cropDeviceImage);
const file = { uri: 'file:///cut.png' } as never;
const onConfirm = jest.fn();
const onCancel = jest.fn();

async function renderConfirmation(target?: { width: number; height: number }) {
  const image = { uri: 'file:///photo.jpg', width: 400, height: 300, fileSizeBytes: 5 };
  const view = { current: { crop: jest.fn(() => ({ crop: {} as never })) } };
  const { result } = await renderHook(() =>
    useCropConfirmation({ image, preset: 'device', target, view, onConfirm, onCancel }),
  );
  return result;
}

test('silently deletes the cropped picture when the user has cancelled in the meantime', async () => {
  const deleteFile = jest.spyOn(deviceImageEncodingFileAdapter, 'deleteFile').mockResolvedValue();
  const confirmation = await renderConfirmation();
  const cutting = Promise.withResolvers<never>();
  cut.mockReturnValueOnce(cutting.promise);
  await act(async () => {
    confirmation.current.confirm();
    confirmation.current.confirm();
  });
  expect(cut).toHaveBeenCalledTimes(1);
  await act(async () => {
    confirmation.current.cancel();
    confirmation.current.cancel();
  });
  expect(onCancel).toHaveBeenCalledTimes(1);
  await act(async () => cutting.resolve(file));
  expect(deleteFile).toHaveBeenCalledWith('file:///cut.png');
  expect(onConfirm).not.toHaveBeenCalled();
  expect(mockToast.error).not.toHaveBeenCalled();
});

test('accepts a picture with fewer pixels than the screen, but shows a warning', async () => {
  const confirmation = await renderConfirmation({ width: 800, height: 480 });
  cut.mockResolvedValueOnce(file);
  await act(async () => confirmation.current.confirm());
  expect(onConfirm).toHaveBeenCalledWith(
    expect.objectContaining({ wasUpscaled: true, sourceFileSizeBytes: 5 }),
  );
  expect(mockToast.warning).toHaveBeenCalledTimes(1);
});

test.each([
  [new DeviceImageEncodingError('size_limit_exceeded'), /larger than 5MB/],
  [new DeviceImageEncodingError('file_not_found'), /not found/],
  [new Error('no memory'), /Crop failed/],
])('after %s, shows the reason and lets the user try again', async (error, text) => {
  const confirmation = await renderConfirmation();
  cut.mockRejectedValueOnce(error);
  await act(async () => confirmation.current.confirm());
  expect(mockToast.error).toHaveBeenCalledWith(expect.stringMatching(text));
  expect(confirmation.current.isProcessing).toBe(false);
});
