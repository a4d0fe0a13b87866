import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { clampCropRectToImage } from '@/core/files/crop-rect';
import { FreeformCropView } from '../spare/freeform-crop-view';
import { type CropViewHandle, CropZoomCropView } from './crop-zoom-crop-view';

jest.useFakeTimers();

interface Pull {
  onActivate: () => void;
  onUpdate: (way: { translationX: number; translationY: number }) => void;
  onDeactivate: () => void;
}

async function layOut(height: number, width = 332): Promise<void> {
  await fireEvent(screen.getByTestId('crop-view'), 'layout', { nativeEvent: { layout: { width, height } } });
  await act(() => jest.advanceTimersByTimeAsync(100));
}

test('a freeform frame covers the whole picture until the user resizes it, and then keeps its size', async () => {
  const view = createRef<CropViewHandle>();
  const seeFrame = () => {
    const { value } = screen.getByTestId('crop-frame').props.jestAnimatedStyle;
    const { originX, width, height } = view.current?.crop().crop ?? {};
    return [value, { originX, width, height }];
  };
  await render(
    <GestureHandlerRootView>
      <FreeformCropView ref={view} image={{ uri: 'photo.jpg', width: 1000, height: 2000 }} />
    </GestureHandlerRootView>,
  );
  expect(() => view.current?.crop()).toThrow('not available');

  const whole = { originX: 0, width: 1000, height: 2000 };
  await layOut(432);
  expect(seeFrame()).toEqual([{ width: 200, height: 400 }, whole]);
  await layOut(532);
  expect(seeFrame()).toEqual([{ width: 250, height: 500 }, whole]);

  const pull = (getByGestureTestId('crop-handle 1 0') as unknown as { config: Pull }).config;
  pull.onActivate();
  pull.onUpdate({ translationX: -30, translationY: 0 });
  pull.onDeactivate();
  const part = { originX: 120, width: 760, height: 2000 };
  expect(seeFrame()).toEqual([{ width: 190, height: 500 }, part]);
  await layOut(632);
  expect(seeFrame()).toEqual([{ width: 190, height: 500 }, part]);
});

test.each([
  [400, 300],
  [800, 480],
  [960, 640],
  [1304, 984],
])('a picture of %i × %i with the ratio of its screen is not cropped on any phone', async (long, short) => {
  const view = createRef<CropViewHandle>();
  for (const [width, height] of [
    [long, short],
    [short, long],
  ] as const) {
    const image = { uri: `${width}.png`, width, height };
    await render(
      <GestureHandlerRootView>
        <CropZoomCropView ref={view} image={image} ratio={width / height} />
      </GestureHandlerRootView>,
    );
    for (const phoneWidth of [320, 360, 375, 384, 390, 393, 412, 430]) {
      await layOut(phoneWidth * 1.4, phoneWidth);
      const rect = view.current && clampCropRectToImage(view.current.crop().crop, image);
      expect([phoneWidth, rect]).toEqual([phoneWidth, { originX: 0, originY: 0, width, height }]);
    }
  }
});
