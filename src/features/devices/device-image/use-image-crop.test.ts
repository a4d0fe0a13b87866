import { act, renderHook } from '@testing-library/react-native';
import type { Size } from '@/core/helpers/fit-into';
import { useImageCrop } from './use-image-crop';

test('the frame keeps its shape when the resolution is lost while a picture is cropped', async () => {
  const { result, rerender } = await renderHook(
    (deviceResolution?: Size) => useImageCrop({ deviceResolution, onCropComplete: () => {} }),
    { initialProps: { width: 400, height: 300 } as Size | undefined },
  );
  await act(async () => result.current.openCrop({ uri: 'a', width: 8, height: 6, fileSizeBytes: 1 }));
  await rerender(undefined);
  expect(result.current.cropScreenProps).toMatchObject({
    deviceResolution: { width: 400, height: 300 },
    initialPreset: 'device',
  });
});
