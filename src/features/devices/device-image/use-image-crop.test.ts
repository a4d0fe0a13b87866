import { act, renderHook } from '@testing-library/react-native';
import type { Size } from '@/core/helpers/fit-into';
import { useImageCrop } from './use-image-crop';

test('crops for the device also when its resolution arrives while the user is choosing a picture', async () => {
  const { result, rerender } = await renderHook(
    (deviceResolution?: Size) => useImageCrop({ deviceResolution, onCropComplete: () => {} }),
    { initialProps: undefined as Size | undefined },
  );
  const { openCrop } = result.current;
  await rerender({ width: 400, height: 300 });
  await act(async () => openCrop({ uri: 'a', width: 8, height: 6, fileSizeBytes: 1 }));
  expect(result.current.cropScreenProps).toMatchObject({
    deviceResolution: { width: 400, height: 300 },
    initialPreset: 'device',
  });
});
